/*
 * Checks the weekly activity through the replies of its actions, while the clock jumps to key
 * moments of June. The same player is followed from one period into the next, so the tests cover
 * the closed last hour, the reset of the counter and the prizes that stay on offer.
 */
import { expect, test } from 'vitest';
import { june, OPENID, openBackend } from '../testBackend.ts';

test('the five-blessings activity starts again every week, and ignores what players complete in its last hour', () => {
  const { control, game } = openBackend();
  const { activityData } = game('vrkGetActiveData');
  expect(activityData).toMatchObject({
    startDataTime: june(9, 0),
    stopReportDataTime: june(15, 23),
    endDataTime: june(16, 0),
  });
  expect([game('vrkSynthesis').CarNum, game('vrkSynthesis').CarNum]).toEqual([1, 2]);

  // Settling starts at exactly this moment: the next set is refused, and the counter stays at 2.
  control.setClock(june(15, 23));
  expect(game('vrkGetActiveData').activityData).toEqual(activityData);
  expect(game('vrkSynthesis')).toEqual({ error: 2010, CarNum: 2 });

  control.setClock(june(16, 0));
  const next = game('vrkGetActiveData');
  expect(next.lastActiveKey).toBe(activityData.activeRankKey);
  expect(next.activityData.activeRankKey).not.toBe(activityData.activeRankKey);
  expect(game('vrkSynthesis').CarNum).toBe(1);
});

// The best rival has at most 36 sets, so 40 take first place. With 1 set, all 60 rivals tie or
// lead, which means place 61 and no prize.
test.each([
  [40, 88, 'at the end', 16],
  [3, 1, 'at the end', 16],
  [1, 0, 'at the end', 16],
  [40, 88, 'a week after the end', 23],
])(
  'a player with %i completed sets of blessings is offered %i yuan %s of the weekly activity',
  (gods, yuan, _when, day) => {
    const { control, game } = openBackend({ blessings: { gods } });
    control.setClock(june(day));
    expect(game('vrkGetActiveData').lastActiveReward).toBe(yuan);
  },
);

test('the prize for a place in the five-blessings ranking is paid once, and only after the activity has ended', () => {
  const { control, game, paid } = openBackend();
  const activeKey = game('vrkGetActiveData').activityData.activeRankKey;
  const ranking = (): { openId: string; dataValue: number }[] =>
    JSON.parse(game('vrkGetActiveRank', { activeKey }).list);
  // `findIndex` gives -1 for a player who isn't listed, so 0 means no place.
  const place = () => ranking().findIndex(({ openId }) => openId === OPENID) + 1;
  const draw = () => game('vrkActiveRankDraw', { activeKey }).error;
  expect(place()).toBe(0);

  // One set more than the second rival is needed, because in a tie the rival ranks higher.
  control.setPlayer(OPENID, { blessings: { gods: ranking()[1].dataValue + 1 } });
  const scores = ranking().map(({ dataValue }) => dataValue);
  expect(scores).toEqual(scores.toSorted((a, b) => b - a));
  expect([place(), draw()]).toEqual([2, 2010]);

  control.setClock(june(16));
  expect([place(), draw(), draw()]).toEqual([2, 0, 2009]);
  expect(paid()).toEqual([38]);
  control.setClock(june(23));
  expect(game('vrkGetActiveData').lastActiveReward).toBe(0);
});
