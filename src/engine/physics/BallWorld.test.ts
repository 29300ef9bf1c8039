import { expect, test } from 'vitest';
import { BallWorld, STEP_SECONDS } from './BallWorld.ts';

const BALL = { x: 0, y: 5, radius: 0.5, mass: 10, spin: 0, sleepSpeed: 1, sleepTime: 0.5 };
const floor = (restitution: number, angle = 0) => [
  { tag: 'floor', x: 0, y: -1, width: 40, height: 2, angle, surface: { friction: 0, restitution } },
];

function drop(world: BallWorld<string>): string[] {
  for (;;) {
    world.push(0, -300);
    const touched = world.step();
    if (touched.length) return touched;
  }
}

test('a push accelerates the ball during one step only', () => {
  const world = new BallWorld([], BALL);
  world.push(600, 0);
  for (let step = 0; step < 60; step++) world.step();
  expect(world.x).toBeCloseTo((600 / BALL.mass) * STEP_SECONDS);
});

test("an obstacle's surface decides how high the ball bounces, and its angle in which direction", () => {
  const after = (restitution: number, angle?: number) => {
    const world = new BallWorld(floor(restitution, angle), BALL);
    expect(drop(world)).toEqual(['floor']);
    for (let step = 0; step < 10; step++) world.step();
    return world;
  };
  expect(after(0).y).toBeCloseTo(BALL.radius, 1);
  expect(after(0.8).y).toBeGreaterThan(2.5);
  expect(after(0.8, 0.3).x).toBeLessThan(-1);
});

test('a ball that lies still on the ground falls asleep after the set time, and a push wakes it', () => {
  const world = new BallWorld(floor(0), BALL);
  drop(world);
  let steps = 0;
  for (; !world.asleep && steps < 100; steps++) {
    world.push(0, -900);
    world.step();
  }
  expect(steps * STEP_SECONDS).toBeCloseTo(0.5, 1);
  world.push(0, 6000);
  world.step();
  expect(world.asleep).toBe(false);
});
