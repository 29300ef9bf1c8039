/*
 * Compares the dividend report at several moments, to show that it depends on the day and not on
 * the hour.
 */
import { expect, test } from 'vitest';
import { june, openBackend } from '../testBackend.ts';

test('the dividend ranking is sorted by income, shows only player pictures that exist, and changes only at midnight', () => {
  const { control, game } = openBackend();
  const report = game('redTowerRank');
  const owners: { name: string; icon: number; num: number; income: number }[] = report.rankList;
  expect(new Set(owners.map(owner => owner.name)).size).toBe(50);
  expect(owners).toEqual([...owners].sort((a, b) => b.income - a.income));
  expect(owners.every(({ icon }) => icon >= 1 && icon <= 316)).toBe(true);
  // The 50 owners hold 3 × 4 + 3 × 3 + 3 × 2 + 41 × 1 = 68 gods.
  expect(owners.reduce((gods, owner) => gods + owner.num, 0)).toBeLessThanOrEqual(report.TotalRedCar);

  control.setClock(june(11, 23));
  expect(game('redTowerRank')).toEqual(report);
  control.setClock(june(12));
  const next = game('redTowerRank');
  expect(next.todayList).not.toEqual(report.todayList);
  // The day that has just ended is "yesterday" in the new report, so the total grows by that day's
  // income.
  expect(next.TotalIncome).toBeCloseTo(report.TotalIncome + next.YesterdayIncome);
});
