import { oneOf, shuffled } from '../../../../utils/chance.ts';

export interface Candidates {
  /** The companions that the player gets, in this order. It doesn't matter which palanquins they tap. */
  picks: number[];
  /** The companion in the last palanquin, whom the player sees but doesn't get. */
  other: number;
}

/** Prefers companions that are listed for the level, then others that the player lacks. Players who have all get duplicates. */
export function drawCandidates(
  listed: readonly number[],
  all: readonly number[],
  owns: (id: number) => boolean,
): Candidates {
  const wanted = shuffled(listed.filter(id => !owns(id)));
  const missing = shuffled(all.filter(id => !owns(id) && !wanted.slice(0, 2).includes(id)));
  const anybody = shuffled(all);
  const [first = anybody[0], second = anybody[wanted.length ? 0 : 1]] = [...wanted, ...missing];
  const isLeft = (id: number) => id !== first && id !== second;
  return { picks: [first, second], other: oneOf(missing.filter(isLeft)) ?? oneOf(all.filter(isLeft)) ?? 1 };
}
