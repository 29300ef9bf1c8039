import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { MissionState } from '../../src/game/def/MissionState.ts';
import { NewPlayerWelfareType } from '../../src/game/def/NewPlayerWelfareType.ts';
import { overhearEvents, overhearReports } from '../player/overhear.ts';
import { type PlayOptions, play } from '../player/play.ts';
import { NONSENSE, REFUSAL, REPLY_MS, SILENCE, TIMEOUT_MS } from '../player/replies.ts';

const { isGot, noCompleted, canGet } = MissionState;
const { level, video, daily, redBag } = NewPlayerWelfareType;
/** Exactly enough for all tasks of the first two days. */
const TWO_DAYS_DONE = {
  level: 20,
  totalPlayVideoCount: 40,
  completeDailyMissionTimes: 8,
  currency: { RedBag: 3 },
};
const ALL_CLAIMED = [1, 2, 3, 4, 5, 6, 7].map(id => ({ id, gotID: [level, video, daily, redBag] }));

/**
 * Starts the game on the given day of an account, where day 1 is the day of registration. For later days, the account was
 * created at 23:00, so that calendar days and spans of 24 hours differ.
 */
async function startOnDay(day: number, save: SaveFields = {}, options: PlayOptions = {}) {
  const createTime = june(12 - day, day === 1 ? 9 : 23);
  const player = await play({
    save,
    before: run => run.services.setPlayer(run.device.phone.user.openid, { account: { createTime } }),
    ...options,
  });
  const welfare = player.game.NewPlayerWelfareMgr.Inst;
  const statesOf = (number: number) =>
    welfare.getNewPlayerWelfareDayInfo(number)!.info.map(task => task.state);
  return { player, welfare, statesOf };
}

test.each([
  { realDay: 1, dayIndex: 1 },
  { realDay: 2, dayIndex: 2 },
  { realDay: 9, dayIndex: 7 },
])(
  'on day $realDay of a new account, this many days of first-week tasks are open: $dayIndex',
  async ({ realDay, dayIndex }) => {
    const { welfare } = await startOnDay(realDay, { level: 40 });
    expect(welfare.getDay()).toEqual({ realDay, dayIndex });
    expect([1, 2, 3, 4, 5, 6, 7].filter(day => welfare.checkRedPointByDay(day))).toHaveLength(dayIndex);
  },
);

test('the first-week task of earning money also counts money that the player has already withdrawn or spent', async () => {
  const { player, welfare, statesOf } = await startOnDay(3, { currency: { RedBag: 0.2, RedBaged: 0.7 } });
  const heard = overhearEvents(player, 'Game_NewPlayerWelfare_RedPoint', 'Game_NewPlayerWelfare_UpdateUI');
  expect(welfare.checkRedPoint()).toBe(false);
  player.game.GameDataMgr.Inst.AddRedBag(0.1);
  expect(heard).toHaveLength(2);
  player.game.GameDataMgr.Inst.ReduceRedBag(0.3, EnumRedBagChangeType.hoodleChangeTime);
  expect(welfare.getCanGetDay()).toBe(1);

  welfare.setWelfareData(1, redBag);
  welfare.setWelfareData(1, redBag);
  welfare.updateDataState();
  expect(statesOf(1)).toEqual([noCompleted, noCompleted, noCompleted, isGot]);
  expect(welfare.checkRedPoint()).toBe(false);
  expect(player.stored.newPlayerWelfare).toEqual([{ id: 1, gotID: [redBag] }]);

  await player.restart();
  expect(player.game.NewPlayerWelfareMgr.Inst.welfareData!.progress).toBe(4);
});

test.each([
  { day: 2, tasks: 'all done', save: TWO_DAYS_DONE, isDoubled: false },
  {
    day: 2,
    tasks: 'one video missing',
    save: { ...TWO_DAYS_DONE, totalPlayVideoCount: 39 },
    isDoubled: true,
  },
  { day: 3, tasks: 'those of day 3 missing', save: TWO_DAYS_DONE, isDoubled: true },
  { day: 7, tasks: 'all claimed', save: { newPlayerWelfare: ALL_CLAIMED.slice(0, 6) }, isDoubled: false },
])(
  'unfinished first-week tasks double the targets of the tasks for day 7 (today: day $day, tasks so far: $tasks)',
  async ({ day, save, isDoubled }) => {
    const { welfare } = await startOnDay(day, save);
    expect(
      welfare.welfareData!.dayInfos.filter(info => info.isDoubleCondition).map(info => info.day),
    ).toEqual(isDoubled ? [7] : []);
  },
);

test("the doubled targets of a new player's seventh day are normal again once all earlier tasks are done", async () => {
  const { player, welfare, statesOf } = await startOnDay(7, {
    level: 38,
    totalPlayVideoCount: 200,
    completeDailyMissionTimes: 76,
    currency: { RedBag: 10.5 },
  });
  const lastDay = welfare.getNewPlayerWelfareDayInfo(7)!;
  const texts = () =>
    lastDay.info.map(task => welfare.getWelfareConditionDes(task, lastDay.isDoubleCondition));
  player.game.GameDataMgr.Inst.AddRedBag(0.1);
  expect(texts()).toEqual(['等级达到38级', '观看视频400次', '完成每日任务76次', '累计获得红包26元']);
  expect(statesOf(7)).toEqual([canGet, noCompleted, canGet, noCompleted]);

  player.game.GameDataMgr.Inst.AddRedBag(0.4);
  expect(texts()[1]).toBe('观看视频200次');
  expect(statesOf(7)).toEqual([canGet, canGet, canGet, noCompleted]);
});

test('on the seventh day, a new player reads at the first opening how to halve the doubled targets', async () => {
  const { player } = await startOnDay(7, { ...TWO_DAYS_DONE, newPlayerWelfare: ALL_CLAIMED.slice(0, 2) });
  const hint = () => player.sees('winNewPlayerWelfare.wayToHalve');
  await player.open('WinNewPlayerWelfare');
  expect([player.text('winNewPlayerWelfare.itemList'), hint()]).toEqual([
    expect.stringContaining('观看视频400次'),
    true,
  ]);
  await player.tap('winNewPlayerWelfare.btnList.5');
  expect(hint()).toBe(false);
  await player.tap('winNewPlayerWelfare.btnList.6');
  player.game.GameMgr.Inst.data.newPlayerWelfare = ALL_CLAIMED.slice(0, 6);
  player.game.GameDataMgr.Inst.AddRedBag(0.1);
  expect([player.text('winNewPlayerWelfare.itemList'), hint()]).toEqual([
    expect.stringContaining('观看视频200次'),
    false,
  ]);
});

test.each([
  { progress: 94, button: '继续做任务' },
  { progress: 95, button: '去提现' },
])(
  'with $progress points, a first-week task that brings 5 more leads to this button: $button',
  async ({ progress, button }) => {
    const { player, welfare } = await startOnDay(1, { level: 10 });
    welfare.welfareData!.progress = progress;
    await player.open('WinNewPlayerWelfare');
    await player.tap('winNewPlayerWelfare.itemList.0.btn_get');
    expect(player.text('winNewPlayerWelfareAward.btn_sure')).toBe(button);
  },
);

test('if the first-week tasks are switched on only after the start, they are there and can be claimed', async () => {
  const { player, welfare, statesOf } = await startOnDay(
    1,
    { level: 10 },
    { switches: { newPlayerWelfare: '0' } },
  );
  expect([welfare.isValid(), welfare.checkRedPoint(), welfare.welfareData]).toEqual([
    false,
    false,
    undefined,
  ]);
  player.game.qj_common.config.OPXConfig!.newPlayerWelfare = '1';
  expect(welfare.checkRedPoint()).toBe(true);
  player.game.GameDataMgr.Inst.AddRedBag(1);
  expect(statesOf(1)).toEqual([canGet, noCompleted, noCompleted, canGet]);
});

test("the first-week withdrawal doesn't change the balance, and ends the first-week tasks for good", async () => {
  const { player, welfare } = await startOnDay(9, { newPlayerWelfare: ALL_CLAIMED, currency: { RedBag: 6 } });
  const heard = overhearEvents(player, 'Game_NewPlayerWelfare_EnterVisible');
  const reports = overhearReports(player, 4902);
  expect(welfare.checkRedPoint()).toBe(true);
  welfare.requestCashOut();
  await player.advance(REPLY_MS);
  expect(player.windows).toContain('winGetCashSuccess');
  expect([welfare.isValid(), welfare.checkRedPoint()]).toEqual([false, false]);
  expect(heard).toHaveLength(1);
  expect(reports()).toEqual(['4902 5 9']);
  expect(player.stored).toMatchObject({ newPlayerWelfareCashOut: 1, currency: { RedBag: 6 } });
});

test.each([REFUSAL, NONSENSE, SILENCE])(
  'the first-week withdrawal stays available if the backend $backend',
  async ({ order }) => {
    const { player, welfare } = await startOnDay(7, { newPlayerWelfare: ALL_CLAIMED });
    player.services.answer('missionDraw.action', order);
    welfare.requestCashOut();
    await player.advance(REPLY_MS);
    expect(player.words.includes('提现失败')).toBe(order !== SILENCE.order);
    await player.advance(TIMEOUT_MS);
    expect(welfare.checkRedPoint()).toBe(true);
  },
);
