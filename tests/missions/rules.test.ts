import { expect, test } from 'vitest';
import { overhearEvents, overhearReports } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { sleepOverNight } from '../player/steps.ts';
import { DAY } from '../player/time.ts';

const [CLAIMED, OPEN, READY] = [0, 1, 2];
const SHAKES = 6;
const VIDEOS = 5;
const BLESSING_VIDEOS = 4;

test('each counter of the game moves only the daily mission and the achievement that belong to it', async () => {
  const { game } = await play();
  const missions = game.MissionMgr.Inst;
  const data = game.GameDataMgr.Inst;
  const progressOf = (list: { config: { id: number }; missionData: number }[]) =>
    Object.fromEntries(list.map(({ config, missionData }) => [config.id, missionData]));
  missions.dailyMission.reverse();
  missions.achievementMission.reverse();

  data.setDailyHoodleCount(11);
  data.setSect_dailyVisitCount(5);
  data.setSect_dailyPlunderCount(7);
  data.setDailyGetRedBagCount(13);
  for (const count of [12, 13, 14]) data.setDailyJudgeCount(count);
  for (let turn = 1; turn <= 15; turn++) data.setSpinTableCount(turn);
  data.setDailyShakeCount(16);
  data.setDailyCraneCount(17);
  data.setDailyAirDropCount(18);
  data.setDailyShareCount(19);
  data.setDailyFreeMoneyCount(20);
  data.setAllServerAwardDailyCount(21);
  data.setHoodleAllCount(31);
  data.setAllServerAwardTotalCount(36);

  expect(progressOf(missions.dailyMission)).toEqual({
    1: 11,
    2: 12,
    3: 13,
    4: 14,
    5: 15,
    6: 16,
    7: 17,
    8: 18,
    9: 19,
    10: 20,
    11: 21,
  });
  expect(progressOf(missions.achievementMission)).toEqual({ 1: 31, 2: 2, 3: 3, 4: 15, 5: 0, 6: 36 });
});

test('a daily mission is ready at its target, can be claimed once, and starts again on the next day', async () => {
  const player = await play();
  const missions = player.game.MissionMgr.Inst;
  const data = player.game.GameDataMgr.Inst;
  const mission = missions.getDailyMissionByID(SHAKES)!;
  const standing = () => [mission.state, missions.checkMissionRedPoint()];

  data.setDailyShakeCount(mission.config.condition - 1);
  expect(standing()).toEqual([OPEN, false]);
  const events = overhearEvents(player, 'UI_MISSION_RED_POINT');
  data.setDailyShakeCount(mission.config.condition);
  expect(standing()).toEqual([READY, true]);
  expect(events).toContain('UI_MISSION_RED_POINT');
  events.length = 0;

  missions.updateGotDailyMissionAward(mission.config);
  missions.updateGotDailyMissionAward(mission.config);
  expect(player.stored).toMatchObject({ gotDailyMissionAward: [SHAKES], completeDailyMissionTimes: 1 });
  expect(events).toContain('UI_MISSION_RED_POINT');
  data.setDailyShakeCount(mission.config.condition + 1);
  expect(standing()).toEqual([CLAIMED, false]);

  await sleepOverNight(player);
  expect(mission).toMatchObject({ state: OPEN, missionData: 0 });
  expect(player.stored).toMatchObject({ gotDailyMissionAward: [], completeDailyMissionTimes: 1 });
});

test("each claim raises an achievement's target, and a video started from the achievement counts toward it", async () => {
  const player = await play({
    save: { totalPlayVideoCount: 49, completeAchievementMission: [{ id: VIDEOS, times: 1 }] },
  });
  const missions = player.game.MissionMgr.Inst;
  const achievement = missions.getAchievementMissionByID(VIDEOS)!;
  expect(achievement).toMatchObject({ state: READY, condition: 30 });
  player.game.GameDataMgr.Inst.addCompleteAchievementTimes(VIDEOS, 1);
  expect(achievement).toMatchObject({ state: OPEN, condition: 50, des: '累计观看50次视频' });
  expect(missions.checkMissionRedPoint()).toBe(false);

  const reports = overhearReports(player, 5004);
  for (const outcome of ['skipped', 'none', 'watched'] as const) {
    player.screen.adOutcomes.rewarded = outcome;
    achievement.toGoFunc?.();
    await player.advance(4000);
  }
  expect(reports()).toEqual(['0', '2', '0', '3', '0', '1'].map(step => `5004 5 ${step}`));
  expect(achievement).toMatchObject({ state: READY, missionData: 50 });
  expect(missions.checkMissionRedPoint()).toBe(true);
});

test.each([
  { feature: 'pinball', id: 1, dau: 0, toast: '等级达到12级，可参与此活动！' },
  { feature: 'quiz', id: 4, dau: 0, toast: '等级达到10级，可参与此活动！' },
  { feature: 'quiz without prizes', id: 4, dau: -1, toast: '活动维护中' },
])('a new player who goes to the mission for the $feature sees $toast', async ({ id, dau, toast }) => {
  const player = await play();
  player.game.GameMgr.Inst.data.dau = dau;
  player.game.MissionMgr.Inst.getDailyMissionByID(id)?.toGoFunc?.();
  await player.advance(300);
  expect(player.words).toContain(toast);
});

test("the quiz can't be entered while its list of prizes is empty", async () => {
  const player = await play({ save: { level: 20 } });
  player.game.ConfigMgr.Inst.GetCurJudgeActiveConfig()!.cash = [];
  player.game.MissionMgr.Inst.getDailyMissionByID(4)?.toGoFunc?.();
  await player.advance(300);
  expect(player.words).toContain('活动维护中');
});

test.each([
  { when: 'no task is done', changes: {}, lit: false },
  { when: 'the videos are watched', changes: { dailyFBPlayVideoCount: 80 }, lit: true },
  {
    when: 'apps were tried, but this is no task',
    changes: { dailyFBDownloadPlayOtherGame: 3 },
    lit: false,
  },
  {
    when: 'apps were tried, and this is a task',
    changes: { dailyFBDownloadPlayOtherGame: 3 },
    switches: { guide_video: '1,0,0' },
    lit: true,
  },
  { when: 'a friend has come', changes: {}, invited: 1, lit: true },
  { when: 'the level is too low', changes: { dailyFBPlayVideoCount: 80, level: 7 }, lit: false },
  { when: 'collecting is over', changes: { dailyFBPlayVideoCount: 80, stopReportDataTime: 1 }, lit: false },
  {
    when: 'the task is claimed',
    changes: {
      dailyFBPlayVideoCount: 80,
      dailyFBTaskGetCounts: [{ taskId: BLESSING_VIDEOS, getCount: 1 }],
    },
    lit: false,
  },
])(
  'the missions show a red dot for the five blessings only while a reward can be claimed ($when)',
  async ({ changes, invited = 0, lit, switches }) => {
    const { game } = await play({ save: { level: 8 }, switches });
    const now = game.QJCommonMgr.Inst.nowTime;
    Object.assign(game.GameMgr.Inst.data, { startDataTime: now, stopReportDataTime: now + DAY }, changes);
    game.GameMgr.Inst.dailyInviteNewCount = invited;
    expect(game.MissionMgr.Inst.checkMissionRedPoint()).toBe(lit);
  },
);
