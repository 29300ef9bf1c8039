/*
 * Each test but the last starts a fresh headless engine, starts tweens or a timeline, moves time
 * on with `host.advance` and compares the fields with values worked out by hand. The last test
 * calls the ease functions directly, without an engine. The expected numbers rest on the order in
 * which one frame moves running tweens and begins delayed ones.
 */
import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';
import { Ease } from './Ease.ts';

test('a tween reads its start values after the delay, and ends with the exact values', async () => {
  const { host, engine } = await freshEngine();
  const node = new engine.Node();
  engine.tweens.to(node, { x: 200, rotation: 1080 }, 100, { delay: 100 });
  await host.advance(50);
  expect(node.x).toBe(0);
  // Changed during the delay, so the tween has to run from 100 to 200 and is at 150 halfway. With
  // the start value read at creation, it would be at 100.
  node.x = 100;
  await host.advance(100);
  expect(node.x).toBeCloseTo(150);
  await host.advance(50);
  expect([node.x, node.rotation]).toEqual([200, 1080]);
});

test.each(['first', 'last'])(
  'a delayed tween replaces the running tween of the same property when its delay ends: created %s of the two',
  async order => {
    const { host, engine } = await freshEngine();
    const coin = { x: 0 };
    const burst = () => engine.tweens.to(coin, { x: 800 }, 800);
    const flight = () => engine.tweens.to(coin, { x: 0 }, 600, { delay: 600 });
    for (const start of order === 'first' ? [flight, burst] : [burst, flight]) start();
    await host.advance(700);
    // `flight` begins at 600 ms with the 600 that `burst` has just written, and 100 of its 600 ms
    // bring it down to 500. If `burst` still wrote last, x would be 700.
    expect(coin.x).toBeCloseTo(500);
  },
);

test('a tween without a duration ends in the next frame, so an endless chain of them does not freeze the game', async () => {
  const { host, engine } = await freshEngine();
  const target = { beats: 0 };
  // `done` adds the next tween while the update is still looping over the set. The loop reaches
  // it, but skips it because it was born in this frame; otherwise the loop would never end.
  const pulse = (): unknown => engine.tweens.to(target, { beats: target.beats + 1 }, -5, { done: pulse });
  pulse();
  expect(target.beats).toBe(0);
  await host.advance(50);
  expect(target.beats).toBe(3);
});

test.each(['clearAll', 'destroy'])(
  '%s stops the tweens of an object without changing its values or calling `done`',
  async how => {
    const { host, engine } = await freshEngine();
    const node = new engine.Node();
    const done = vi.fn();
    engine.tweens.to(node, { x: 100 }, 100, { done });
    engine.tweens.to(node, { y: 100 }, 100, { delay: 200, done });
    await host.advance(50);
    if (how === 'destroy') node.destroy();
    else engine.tweens.clearAll(node);
    await host.advance(1000);
    // x is rounded because `toEqual` compares exactly, and the tween was stopped at a computed
    // value about halfway.
    expect([Math.round(node.x), node.y, done.mock.calls.length]).toEqual([50, 0, 0]);
  },
);

test('a timeline plays its tweens in order and emits "complete" once, but not after a reset', async () => {
  const { host, engine } = await freshEngine();
  const target = { x: 0 };
  const complete = vi.fn();
  const timeline = new engine.Timeline().to(target, { x: 10 }, 100).to(target, { x: -10 }, 100);
  timeline.on('complete', complete).play();
  await host.advance(100);
  expect(target.x).toBe(10);
  await host.advance(500);
  timeline.play();
  // No frame runs between `play` and `reset`. Without the reset, 500 ms would be enough for both
  // tweens and a second "complete".
  timeline.reset();
  await host.advance(500);
  expect([target.x, complete.mock.calls.length]).toEqual([-10, 1]);
});

test.each(Object.entries(Ease))('the ease function %s goes from 0 to 1 without a jump', (_name, ease) => {
  expect(ease(0)).toBeCloseTo(0);
  expect(ease(1)).toBeCloseTo(1);
  for (let step = 1; step <= 1000; step++) {
    // A linear ease changes by 0.001 per step. The limit leaves room for steep curves, but catches
    // a jump of 0.05 or more.
    expect(Math.abs(ease(step / 1000) - ease((step - 1) / 1000))).toBeLessThan(0.05);
  }
});
