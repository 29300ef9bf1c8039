import { expect, test } from 'vitest';
import { Vector2D } from './Vector2D.ts';

test('setting the angle of a vector keeps its length, and setting the length keeps its angle', () => {
  const arm = new Vector2D(3, 4);
  arm.angle = Math.PI;
  arm.length *= 2;
  expect([arm.x, arm.y]).toEqual([expect.closeTo(-10), expect.closeTo(0)]);
});

test.each([
  { a: [2, 0], b: [0, 5], angle: Math.PI / 2 },
  { a: [0, 5], b: [2, 0], angle: -Math.PI / 2 },
  { a: [0, 0], b: [-1, 0], angle: Math.PI },
  { a: [1, 5], b: [1, 5], angle: 0 },
])('the angle from $a to $b is $angle, and both vectors stay the same', ({ a, b, angle }) => {
  const [from, to] = [a, b].map(([x, y]) => new Vector2D(x, y));
  expect(Vector2D.angleBetween(from, to)).toBeCloseTo(angle);
  expect([from.x, from.y, to.x, to.y]).toEqual([...a, ...b]);
});
