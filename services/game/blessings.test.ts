import { expect, test } from 'vitest';
import { june, openBackend } from './testBackend.ts';

test('a period keeps its key for a week, settles in its last hour and then begins from nothing', () => {
  const { control, game } = openBackend();
  const { activityData } = game('vrkGetActiveData');
  expect(activityData).toMatchObject({
    startDataTime: june(9, 0),
    stopReportDataTime: june(15, 23),
    endDataTime: june(16, 0),
  });
  expect([game('vrkSynthesis').CarNum, game('vrkSynthesis').CarNum]).toEqual([1, 2]);

  control.setClock(june(15, 23));
  expect(game('vrkGetActiveData').activityData).toEqual(activityData);
  expect(game('vrkSynthesis')).toEqual({ error: 2010, CarNum: 2 });

  control.setClock(june(16, 0));
  const next = game('vrkGetActiveData');
  expect(next.lastActiveKey).toBe(activityData.activeRankKey);
  expect(next.activityData.activeRankKey).not.toBe(activityData.activeRankKey);
  expect(game('vrkSynthesis').CarNum).toBe(1);
});

test.each([
  { gods: 40, day: 16, yuan: 88 },
  { gods: 3, day: 16, yuan: 1 },
  { gods: 1, day: 16, yuan: 0 },
  { gods: 40, day: 23, yuan: 0 },
])('$gods gods of this week are worth $yuan yuan on day $day', ({ gods, day, yuan }) => {
  const { control, game } = openBackend({ blessings: { gods } });
  control.setClock(june(day));
  expect(game('vrkGetActiveData').lastActiveReward).toBe(yuan);
});
