import { expect, test } from 'vitest';
import { GameDef } from '../../src/game/def/GameDef.ts';
import { NEW_PLAYER } from './conditions.ts';
import { simulateClimb } from './pace.ts';
import { TABLES } from './tables.ts';

const arrival = (level: number, watchesVideos: boolean) => simulateClimb(TABLES, watchesVideos)[level - 1];

test('the coins at the start are enough for all levels up to the first withdrawal', () => {
  const prices = TABLES.Car.rows.slice(1, GameDef.ForceOpenNewCashOutLevel).map(row => row.gold_lv);
  expect(prices.reduce((total, price) => total + price)).toBeLessThanOrEqual(
    NEW_PLAYER.coins + NEW_PLAYER.bowl,
  );
});

test('a player who watches videos unlocks the last feature after 30 to 60 minutes', () => {
  const { hours } = arrival(GameDef.TenThousand, true);
  expect(hours).toBeGreaterThan(0.5);
  expect(hours).toBeLessThan(1);
});

test('a player who watches videos reaches each level of the first-week tasks in time', () => {
  for (const { id: day, welfare } of TABLES.NewPlayerWelfare.rows) {
    const level = welfare.find(task => task.id === 1)!.condition;
    expect(arrival(level, true).day, `level ${level}`).toBeLessThanOrEqual(day);
  }
});

test('the highest level takes more than a week with videos, and less than 45 days without', () => {
  expect(arrival(49, true).day).toBeGreaterThan(7);
  expect(arrival(49, false).day).toBeLessThan(45);
});
