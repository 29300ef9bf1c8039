import { expect, test } from 'vitest';
import { sectorOutline } from './Cutout.ts';

const BOX = { x: 10, y: 20, width: 200, height: 100 };

const areaOf = (points: { x: number; y: number }[]) =>
  points.reduce((sum, a, at) => {
    const b = points[(at + 1) % points.length];
    return sum + (a.x * b.y - b.x * a.y) / 2;
  }, 0);

// A clock hand turns in the middle of a box of 200 x 100 px. After 0.125 of a turn, for example, the hand has covered a
// triangle with two sides of 50 px.
test.each([
  [0, 0],
  [0.125, (50 * 50) / 2],
  [0.25, 100 * 50],
  [0.5, 100 * 100],
  [0.875, 200 * 100 - (50 * 50) / 2],
  [1, 200 * 100],
])(
  'after %d of a full turn, the sector that a clock hand has covered has an area of %d square px',
  (share, area) => {
    expect(areaOf(sectorOutline(BOX, share))).toBeCloseTo(area);
  },
);
