/*
 * Checks the flights on a simulated clock, from the bend in mid-flight to the single callback on
 * arrival.
 */
import { expect, test, vi } from 'vitest';
import { startHeadless } from '../../engine/platform/headless/startHeadless.ts';
import { BezierTween } from './BezierTween.ts';

const host = startHeadless();
const COUNTER = { x: 100, y: 60 };
const coinAt = (x: number, y: number) => ({ x, y, scaleX: 1, scaleY: 1 });

test('flying coins bend to both sides, shrink, and report once that they have arrived', async () => {
  const coins = Array.from({ length: 10 }, () => coinAt(100, 900));
  const arrived: unknown[] = [];
  function onArrival(this: unknown) {
    arrived.push(this);
  }
  for (const coin of coins) BezierTween.randomTo(coin, COUNTER, 700, onArrival, coin);
  await host.advance(350);
  // Halfway, each coin is off the straight line x = 100, and the signs show that both sides occur.
  expect(new Set(coins.map(coin => Math.sign(coin.x - 100)))).toEqual(new Set([1, -1]));
  expect(arrived).toEqual([]);

  await host.advance(1000);
  expect(arrived).toHaveLength(10);
  expect(new Set(arrived)).toEqual(new Set(coins));
  for (const coin of coins) {
    expect(Math.hypot(coin.x - COUNTER.x, coin.y - COUNTER.y)).toBeLessThan(40);
    // The flight is 840 long and the scale is 0.7 + 0.5 * distance / 840, so a value below 0.75
    // was computed less than 84 from the counter.
    expect(coin.scaleX).toBeLessThan(0.75);
  }
  expect(host.errors).toEqual([]);
});

test('a coin that starts at its target arrives in the first frame', async () => {
  const complete = vi.fn();
  BezierTween.randomTo(coinAt(100, 60), COUNTER, 700, complete);
  expect(complete).not.toHaveBeenCalled();
  // A distance of 0 already counts as arrived, so the duration of 700 doesn't matter.
  await host.advance(16);
  expect(complete).toHaveBeenCalledOnce();
});
