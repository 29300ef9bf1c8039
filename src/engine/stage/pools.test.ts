/*
 * Gives one object back twice, then takes two: the first must be that object, the second a new
 * one.
 */
import { expect, test } from 'vitest';
import { Node } from './Node.ts';
import { pools } from './pools.ts';

test('an object that was given back to a pool twice is handed out only once', () => {
  const coin = pools.take('coin', Node);
  pools.give('coin', coin);
  pools.give('coin', coin);
  expect(pools.take('coin', Node)).toBe(coin);
  expect(pools.take('coin', Node)).not.toBe(coin);
});
