import { expect, test } from 'vitest';
import { overhearEvents } from '../player/overhear.ts';
import { play } from '../player/play.ts';

test('raising a daily counter adds one to its lifetime total, stores both, and updates missions and achievements', async () => {
  const player = await play({ save: { spinTableCount: 3, totalSpintTableCount: 10 } });
  const fields = player.game.GameDataMgr.Inst;
  const heard = overhearEvents(
    player,
    'GAME_SPINTABLECOUNTCHANGE',
    'Game_DailyMission_UpdateData',
    'Game_AchievementMission_UpdateData',
  );
  fields.setSpinTableCount(7);
  expect(player.stored).toMatchObject({ spinTableCount: 7, totalSpintTableCount: 11 });
  expect(heard).toEqual([
    'GAME_SPINTABLECOUNTCHANGE',
    'Game_DailyMission_UpdateData 5',
    'Game_AchievementMission_UpdateData 4',
  ]);
  fields.setSpinTableCount(0);
  expect([fields.getSpinTableCount(), fields.getTotalSpintTableCount()]).toEqual([0, 11]);
});

test.each([
  { level: 7, count: 0, events: 0 },
  { level: 8, count: 2, events: 1 },
])(
  'watched videos count toward the five blessings only from level 8 (at level $level, $count of 2 count)',
  async ({ level, count, events }) => {
    const player = await play({ save: { level } });
    const heard = overhearEvents(player, 'Game_DailyFBVideoChange');
    player.game.GameDataMgr.Inst.setDailyFBPlayVideoCount(2);
    expect(player.stored.dailyFBPlayVideoCount).toBe(count);
    expect(heard).toHaveLength(events);
  },
);

test('the chance of a dividend grows in smaller steps the higher it already is', async () => {
  const { game } = await play();
  const { data } = game.GameMgr.Inst;
  const cases = [
    { redCarPb: 10, level: 1, signCount: 0, byDay: 1, byLevel: 0 },
    { redCarPb: 10, level: 2, signCount: 1, byDay: 1, byLevel: 1 },
    { redCarPb: 96.5, level: 5, signCount: 3, byDay: 0.98109, byLevel: 1.0303 },
    { redCarPb: 97, level: 5, signCount: 3, byDay: 0.1, byLevel: 0.1 },
    { redCarPb: 99.7, level: 5, signCount: 3, byDay: 0.01, byLevel: 0 },
    { redCarPb: 99.9, level: 5, signCount: 3, byDay: 0, byLevel: 0 },
  ];
  for (const { byDay, byLevel, ...before } of cases) {
    Object.assign(data, before);
    game.GameDataMgr.Inst.addRedCarPbBySign();
    expect(data.redCarPb - before.redCarPb).toBeCloseTo(byDay, 4);
    Object.assign(data, before);
    game.GameDataMgr.Inst.addRedCarPbByLevelUp();
    expect(data.redCarPb - before.redCarPb).toBeCloseTo(byLevel, 4);
  }
});

test('each day, shaking the phone brings the rewards planned for the level in random order, and then only full-screen ads', async () => {
  const { game } = await play();
  game.ConfigMgr.Inst.GetLevelConfigByLevel(1)!.shake_reward = [5, 10, 5];
  const kinds = Array.from({ length: 22 }, (_, shake) => {
    game.GameDataMgr.Inst.setDailyShakeCount(shake);
    return game.GameDataMgr.Inst.getNowDailyShakeValue();
  });
  const planned = kinds.slice(0, 20);
  expect(planned.toSorted().join('')).toBe('00000111111111122222');
  expect(planned).not.toEqual(planned.toSorted());
  expect(kinds.slice(20)).toEqual([0, 0]);
});

test('claimed rewards are counted separately for each task of the five blessings and for each achievement', async () => {
  const player = await play();
  const fields = player.game.GameDataMgr.Inst;
  for (const taskId of [2, 2, 3]) fields.addDailyFBTaskGetCountById(taskId);
  fields.addCompleteAchievementTimes(4, 2);
  fields.addCompleteAchievementTimes(4, 1);
  expect([1, 2, 3].map(id => fields.getDailyFBTaskGetCountById(id))).toEqual([0, 2, 1]);
  expect(player.stored.completeAchievementMission.filter(({ id }) => id === 4)).toEqual([
    { id: 4, times: 3 },
  ]);
});

test('signing in earns activity points, but once the bar is full no more are added', async () => {
  const player = await play({ save: { missionActiveAward: { activeValue: 95, awardIndex: [], time: 0 } } });
  player.game.GameDataMgr.Inst.setNewSignDataIsSign(true);
  player.game.GameMgr.Inst.updateMissionAwardData(15);
  expect(player.stored).toMatchObject({
    newSignData: { isSign: true },
    missionActiveAward: { activeValue: 105 },
  });
});

test('the lobby shows three companions, and another companion can only take one of these three places', async () => {
  const wifes = [5, 4, 3, 2].map(id => ({ getLevel: 7, id }));
  const player = await play({ save: { level: 20, wifes } });
  const fields = player.game.GameDataMgr.Inst;
  expect(fields.getWifesInLobby()).toEqual([5, 4, 3]);
  for (const place of [1, 3, -1]) fields.replaceWifesInLobby(place, 2);
  expect(player.stored.wifesInLobby).toEqual([5, 2, 3]);
  fields.addWife(9, 11);
  expect(player.stored).toMatchObject({ wifes: [...wifes, { getLevel: 11, id: 9 }], latestWifeID: 9 });
});

test('a work assignment copies its list of companions, so later changes to that list do not affect it', async () => {
  const player = await play();
  const { data } = player.game.GameMgr.Inst;
  const crew = [1, 2];
  player.game.GameDataMgr.Inst.setWorkData({ arr: crew, startTime: 9 }, 3);
  crew.pop();
  player.game.GameDataMgr.Inst.setWorkData(data.fishingData, 3);
  player.game.GameDataMgr.Inst.setWorkExtraChanceFlag(1);
  expect(player.stored).toMatchObject({
    fishingData: { arr: [1, 2], startTime: 9 },
    fellingData: { arr: [] },
    patrolingExtraChanceFlag: true,
    fishingExtraChanceFlag: false,
  });
});
