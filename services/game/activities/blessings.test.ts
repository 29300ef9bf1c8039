import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

test('the five-blessings activity runs for a week, counts no new gods in its last hour, and then starts again at zero', () => {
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
])(
  'on June $day, the blessings prize for $gods gods made in the week from June 9 is $yuan yuan',
  ({ gods, day, yuan }) => {
    const { control, game } = openBackend({ blessings: { gods } });
    control.setClock(june(day));
    expect(game('vrkGetActiveData').lastActiveReward).toBe(yuan);
  },
);

test('a player who has made a god in the five-blessings activity is ranked, and the prize for the final place is paid once', () => {
  const { control, game, paid } = openBackend();
  const activeKey = game('vrkGetActiveData').activityData.activeRankKey;
  const ranking = (): { openId: string; dataValue: number }[] =>
    JSON.parse(game('vrkGetActiveRank', { activeKey }).list);
  const place = () => ranking().findIndex(({ openId }) => openId === OPENID) + 1;
  const draw = () => game('vrkActiveRankDraw', { activeKey }).error;
  expect(place()).toBe(0);

  control.setPlayer(OPENID, { blessings: { gods: ranking()[1].dataValue + 1 } });
  const scores = ranking().map(({ dataValue }) => dataValue);
  expect(scores).toEqual(scores.toSorted((a, b) => b - a));
  expect([place(), draw()]).toEqual([2, 2010]);

  control.setClock(june(16));
  expect([place(), draw(), draw()]).toEqual([2, 0, 2009]);
  expect(paid()).toEqual([38]);
});
