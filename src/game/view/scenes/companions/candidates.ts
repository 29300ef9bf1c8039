import { oneOf, shuffled } from '../../../utils/chance.ts';

export interface Candidates {
  /** The companions that the player gets, in this order, whichever palanquins the player taps. */
  picks: number[];
  /** The companion in the last palanquin, whom the player sees but doesn't get. */
  other: number;
}

/**
 * Chooses companions at random: first from the level's list, then from all others that the player lacks. A player who has all
 * companions gets duplicates.
 */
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
