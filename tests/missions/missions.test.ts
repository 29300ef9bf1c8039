import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { DailyMission } from '../../resources/tables/sources/missions.ts';
import { DailyMissionID } from '../../src/game/def/DailyMissionID.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';

const DAILY = 'winNewMission.dailyMission';
const TABS = 'winNewMission.btnPage';
const BLESSINGS = 'winNewMission.fiveCarMission';
const PACKET = 'winGetRedBagDailyMission';

async function atMissions(save: SaveFields, options: PlayOptions = {}, isFromFiveBless = false) {
  const lobby = await atLobby({ ...options, save });
  await lobby.player.open('WinNewMission', { isFromFiveBless });
  return lobby;
}

async function goTo(player: HeadlessPlayer, words: string): Promise<void> {
  const row = player.game.MissionMgr.Inst.dailyMission.findIndex(({ config }) => config.des.includes(words));
  await player.scrollTo(DAILY, `${row}.btn_goto`);
  await player.tap(`${DAILY}.${row}.btn_goto`);
}

test('a daily mission pays once, moves to the end of the list, and starts again after midnight', async () => {
  const { condition, award } = DailyMission.rows.find(({ id }) => id === DailyMissionID.Shake)!;
  const { player, coinsGained } = await atMissions({ dailyShakeCount: condition });
  expect(player.text(`${DAILY}.0`)).toBe(`摇一摇${condition}次 ${condition}/${condition} ${award} 领取`);
  expect(player.page(`${TABS}.btn_daily`, 'redpoint')).toBe(1);
  await player.doubleTap(`${DAILY}.0.btn_get`);
  await player.tap('winGetCoin.btn_sure');
  expect(player.page(`${TABS}.btn_daily`, 'redpoint')).toBe(0);

  const last = DailyMission.rows.length - 1;
  await player.scrollTo(DAILY, `${last}.btn_get`);
  await player.tap(`${DAILY}.${last}.btn_get`);
  expect(player.page(`${DAILY}.${last}`, 'taken')).toBe(1);
  expect([coinsGained(), player.reports(5001)]).toEqual([award, [`6 ${award}`]]);

  await sleepOverNight(player);
  await player.scrollTo(DAILY, '1.btn_goto');
  expect(player.text(`${DAILY}.1`)).toBe(`摇一摇${condition}次 0/${condition} ${award} 去完成`);
});

test("a mission's red packet that is opened after midnight pays, and the new day's mission can still be done", async () => {
  const { player } = await atMissions({ dailyCraneCount: 3 });
  await player.tap(`${DAILY}.0.btn_get`);
  await sleepOverNight(player);
  await player.tap(`${PACKET}.btn_getVideo`, VIDEO_OVER_MS);
  expect([player.windows.at(-1), player.stored.gotDailyMissionAward]).toEqual(['winHasGetRedBag', []]);
});

test('an achievement can be played to its target, and then gets a higher one', async () => {
  const { player } = await atMissions({ totalPlayVideoCount: 9 });
  const row = 'winNewMission.achievementMission.0';
  await player.tap(`${TABS}.btn_achievement`);
  await player.tap(`${row}.btn_goto`, VIDEO_OVER_MS);
  expect(player.page(`${TABS}.btn_achievement`, 'redpoint')).toBe(1);
  await player.tap(`${row}.btn_get`);
  await player.tap(`${PACKET}.btn_getVideo`, VIDEO_OVER_MS);
  await player.tap('winHasGetRedBag.btn_sure');
  expect(player.text(row)).toBe('累计观看30次视频 11/30 红包 去完成');
  expect(player.reports(5004)).toEqual(['5 0', '5 1', '5 0', '5 1']);
});

test.each([
  ['in the lobby', '摇一摇', 3, false],
  ['in another scene', '宗门', 30, false],
  ['level not reached', '弹球', 1, true],
])(
  'a tap on a mission leads to its feature and closes the window of missions, unless the level is too low (%s)',
  async (_, words, level, staysOpen) => {
    const { player } = await atMissions({ level });
    await goTo(player, words);
    expect(player.windows.includes('winNewMission')).toBe(staysOpen);
  },
);

test("if the jackpot is switched off, a tap on the jackpot's mission only shows a message", async () => {
  const { player } = await atMissions({ level: 14 }, { switches: { allServerAward: '0' } });
  await goTo(player, '万元大奖');
  expect([player.windows, player.words]).toEqual([['winNewMission'], expect.arrayContaining(['活动未开启'])]);
});

test('if the player goes from a mission to a game, the window from which the missions were opened closes too', async () => {
  const { player } = await atLobby({ save: { level: 30 } });
  player.game.GameMgr.Inst.data.lastActiveGet = true;
  await player.tap('lobbyscene.btn_bless');
  await player.tap('winfiveblesscar.btn_task');
  await player.tap(`${TABS}.btn_daily`);
  await goTo(player, '弹球');
  expect([player.sees('hoodleScene'), player.windows]).toEqual([true, []]);
});

test("a mission's red packet holds the same sum if the player declines it and opens it again", async () => {
  const { player } = await atMissions({
    spinTableCount: 4,
    spinTableLastRefreshTime: new Date(2025, 5, 11, 10).getTime(),
  });
  await player.tap(`${DAILY}.0.btn_get`);
  const yuan = player.stored.missionGetRed;
  await player.tap(`${PACKET}.btn_close`);
  await player.tap('winTipAbandonRedBag.btn_giveup');
  await player.tap(`${DAILY}.0.btn_get`);
  expect(player.text(`${PACKET}.t_number`)).toBe(`${yuan}元`);

  player.screen.adOutcomes.rewarded = 'none';
  await player.tap(`${PACKET}.btn_getVideo`, VIDEO_OVER_MS);
  player.screen.adOutcomes.rewarded = 'tapped';
  await player.doubleTap(`${PACKET}.btn_getVideo`, VIDEO_OVER_MS);
  expect(player.windows).toEqual(['winNewMission', 'winHasGetRedBag']);
  expect(player.stored).toMatchObject({
    missionGetRed: 0,
    gotDailyMissionAward: [5],
    currency: { RedBag: 2 * yuan },
  });
  expect(player.reports(5002)).toEqual(['5 0', '5 3', '5 0', '5 1']);
});

test.each([
  ['below level 8', 7, {}, '等级不足，活动任务到8级开启'],
  ["after the period's last day for tasks", 8, { stopReportDataTime: 1 }, '活动未开启'],
])("the tasks for the five blessings can't be opened %s", async (_, level, fields, toast) => {
  const { player } = await atMissions({ level });
  Object.assign(player.game.GameMgr.Inst.data, fields);
  await player.tap(`${TABS}.btn_fiveBless`);
  expect([player.page('winNewMission', 'c1'), player.words.at(-1)]).toEqual([0, toast]);
});

test('no red dot points to the blessings tasks while the blessings are switched off', async () => {
  const { player } = await atMissions({ level: 8, dailyFBPlayVideoCount: 80 }, { switches: { active: '0' } });
  expect(player.page(`${TABS}.btn_fiveBless`, 'redpoint')).toBe(0);
  await player.tap(`${TABS}.btn_fiveBless`);
  expect([player.page('winNewMission', 'c1'), player.words.at(-1)]).toEqual([0, '活动未开启']);
});

test('watching eighty videos in a day earns one god, the prize for a full set of blessings', async () => {
  const { player } = await atMissions({ level: 8, dailyFBPlayVideoCount: 79 }, {}, true);
  const card = `${BLESSINGS}.task_video`;
  await player.tap(`${card}.btn_toGo`, VIDEO_OVER_MS);
  expect(player.find(card).y).toBe(156);
  await player.tap(`${card}.btn_get`, 1000);
  expect([player.stored.fiveBlessCar, player.reports(3405)]).toEqual([1, ['4 1']]);
  expect([player.find(card).y, player.page(card, 'taskState')]).toEqual([468, 2]);
  expect(player.text(`${BLESSINGS}.task_all.progress_task`)).toBe('1/2');

  await sleepOverNight(player);
  expect(player.text(`${card}.progress_task`)).toBe('0/80');
});

test('unfinished and claimed missions pay nothing, even if a new design still showed their buttons', async () => {
  const { player, coinsGained } = await atMissions({ level: 8, dailyFBPlayVideoCount: 80 }, {}, true);
  await player.tap(`${BLESSINGS}.task_video.btn_get`, 1000);
  for (const row of [`${BLESSINGS}.task_video`, `${BLESSINGS}.task_all`, 'winNewMission.dailyMission.0']) {
    player.find(`${row}.btn_get`).displayObject.emit('tap');
    await player.advance(1000);
  }
  expect([player.stored.fiveBlessCar, coinsGained()]).toEqual([1, 0]);
});

test("a finished blessings task can't be claimed after the period's last day for tasks, even if its page was open", async () => {
  const { player } = await atMissions({ level: 8, dailyFBPlayVideoCount: 80 }, {}, true);
  player.game.GameMgr.Inst.data.stopReportDataTime = 1;
  await player.tap(`${BLESSINGS}.task_video.btn_get`, 1000);
  expect(player.words).toContain('活动未开启');
  expect(player.stored).toMatchObject({ fiveBlessCar: 0, dailyFBTaskGetCounts: [] });
});

test('a friend who was invited today completes a blessings task, which starts again on the next day', async () => {
  const { player } = await atLobby({ save: { level: 8 } });
  player.services.answer('vrkGetPlayerShow2.action', { reply: { DailyFriendCount: '1' } });
  await player.open('WinNewMission', { isFromFiveBless: true });
  await player.waitFor(`${BLESSINGS}.task_invite.btn_get`);
  await player.tap(`${BLESSINGS}.task_invite.btn_get`, 1000);
  expect(player.reports(3405)).toEqual([expect.stringMatching(/^3 [1-4]$/)]);
  expect(Object.values(player.stored.fiveBlessCarPart).sort()).toEqual([0, 0, 0, 0, 1]);

  player.services.lift('vrkGetPlayerShow2.action');
  await sleepOverNight(player);
  expect(player.text(`${BLESSINGS}.task_invite.progress_task`)).toBe('0/1');
});
