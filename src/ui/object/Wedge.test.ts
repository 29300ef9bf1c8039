/*
 * Checks which corners of a square box the wedge's triangles cover at several shares.
 */
import { expect, test } from 'vitest';
import { Wedge } from './Wedge.ts';

/** Clockwise from the upper right. */
const CORNERS = [
  { x: 100, y: 0 },
  { x: 100, y: 100 },
  { x: 0, y: 100 },
  { x: 0, y: 0 },
];

// The first corner lies at 45°, a share of 0.125, so 0.12 misses it and 0.13 reaches it.
test.each([
  [0, 0],
  [0.12, 0],
  [0.13, 1],
  [0.5, 2],
  [0.63, 3],
  [1, 4],
])('a share of %d reaches %d corners of its box', (share, count) => {
  const wedge = new Wedge();
  wedge.spread(100, 100, share);
  const reached = CORNERS.filter(corner =>
    wedge.children.some(triangle => {
      const { x, y } = triangle.toLocal(corner);
      return x >= 0 && y >= 0 && x + y <= 1;
    }),
  );
  expect(reached).toEqual(CORNERS.slice(0, count));
});
