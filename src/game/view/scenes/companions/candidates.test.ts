/*
 * Draws many times for each set of owned companions and compares the ids that turn up in each
 * position with the ids allowed there.
 */
import { expect, test } from 'vitest';
import { drawCandidates } from './candidates.ts';

const ALL = [1, 2, 3, 4, 5];

test.each([
  { owned: [5], first: [1, 2], second: [1, 2], other: [3, 4] },
  { owned: [1, 5], first: [2], second: [3, 4], other: [3, 4] },
  { owned: [1, 2], first: [3, 4, 5], second: [3, 4, 5], other: [3, 4, 5] },
  { owned: [1, 3, 4, 5], first: [2], second: ALL, other: [1, 3, 4, 5] },
  { owned: ALL, first: ALL, second: ALL, other: ALL },
])(
  "the player's next companion is new if possible, and preferably from the level's own list: owned $owned, candidates $first",
  ({ owned, ...expected }) => {
    // One random draw proves little. The least likely id expected here still comes up in about one
    // draw in five, so 200 draws practically always show it.
    const draws = Array.from({ length: 200 }, () => drawCandidates([1, 2], ALL, id => owned.includes(id)));
    const seen = (read: (draw: (typeof draws)[number]) => number) => [...new Set(draws.map(read))].sort();
    expect({
      first: seen(({ picks }) => picks[0]),
      second: seen(({ picks }) => picks[1]),
      other: seen(({ other }) => other),
    }).toEqual(expected);
    expect(draws.filter(({ picks, other }) => picks.includes(other))).toEqual([]);
  },
);
