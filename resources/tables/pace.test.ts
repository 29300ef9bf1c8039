import { expect, test } from 'vitest';
import { GameDef } from '../../src/game/def/GameDef.ts';
import { NEW_PLAYER } from './conditions.ts';
import { simulateClimb } from './pace.ts';
import { TABLES } from './tables.ts';

const arrival = (level: number, watchesVideos: boolean) => simulateClimb(TABLES, watchesVideos)[level - 1];

test('the starting coins buy the levels up to the first cash-out', () => {
  const prices = TABLES.Car.rows.slice(1, GameDef.ForceOpenNewCashOutLevel).map(row => row.gold_lv);
  expect(prices.reduce((total, price) => total + price)).toBeLessThanOrEqual(
    NEW_PLAYER.coins + NEW_PLAYER.bowl,
  );
});

test('with videos the last feature opens in the second half of the first hour', () => {
  const { hours } = arrival(GameDef.TenThousand, true);
  expect(hours).toBeGreaterThan(0.5);
  expect(hours).toBeLessThan(1);
});

test("with videos the welfare's levels are reached by their day", () => {
  for (const { id: day, welfare } of TABLES.NewPlayerWelfare.rows) {
    const level = welfare.find(task => task.id === 1)!.condition;
    expect(arrival(level, true).day, `level ${level}`).toBeLessThanOrEqual(day);
  }
});

test('the top lies beyond the first week, and within reach without any video', () => {
  expect(arrival(49, true).day).toBeGreaterThan(7);
  expect(arrival(49, false).day).toBeLessThan(45);
});
