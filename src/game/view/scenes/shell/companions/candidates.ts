import { oneOf, shuffled } from '../../../../utils/chance.ts';

export interface Candidates {
  /** Given one after the other, whichever palanquin is tapped. */
  picks: number[];
  /** Only shown, in the palanquin that is left. */
  other: number;
}

/** Those that the level lists come first, then any that are missing; who owns them all gets some a second time. */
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
