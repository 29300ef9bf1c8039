/*
 * Checks that windows and scenes left open while the phone sleeps past a change of day, week or
 * hour show the same as freshly opened ones. `playAt` starts a game whose daily limits are used
 * up, both in the save record and on the services. Each test opens its views, moves the clock with
 * `wakeAt`, reads the screen, reopens the views and reads again. `readShown` turns a tree of UI
 * objects into pairs of path and look, which become plain objects that can be compared.
 */
import { expect, test, vi } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { june } from '../../services/game/testBackend.ts';
import type { Component, UIObject } from '../../src/ui/index.ts';
import { WINDOWS } from '../bench/tour.ts';
import { collector } from '../blessings/steps.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { wakeAt, withoutBlessings } from '../player/steps.ts';
import { World } from '../player/World.ts';

/** Labels that change all the time, like the number of players in the jackpot. */
const CHANGING_LABELS = ['playerCountLabel'];
const SCENES = ['SectScene', 'JudgeScene', 'CattleScene', 'HoodleScene', 'TurtleScene', 'GarageScene'];

/**
 * The save record of a player who has used up all that a day offers, so that a new day changes as much as possible on the
 * screen.
 */
const usedUpDay = (now: number): SaveFields => ({
  level: 20,
  doLevelRewardGuide: true,
  currency: { Coin: 10, TimeCoin: 66_600, RedBag: 5 },
  cashReserveState: 1,
  newSignData: { signDay: 3, isSign: true },
  onlineData: { time: 600_000, task: { 0: 1, 1: 1, 2: 1, 3: 1 } },
  gotDailyMissionAward: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
  missionActiveAward: { activeValue: 60, awardIndex: [0], time: now },
  clickAirDropCnt: 12,
  dailyAirDropCount: 21,
  dailyCattleCount: 9,
  dailyCraneCount: 10,
  dailyFBPlayVideoCount: 85,
  dailyFBTaskGetCounts: [{ taskId: 3, getCount: 1 }],
  dailyFreeMoneyCount: 50,
  dailyGetRandomRedBagCount: 1,
  dailyGetRedBagCount: 9,
  dailyHoodleCount: 9,
  dailyJudgeCount: 9,
  dailyLevelUpCount: 3,
  dailyPlayVideoCount: 30,
  dailyRedBagRainCount: 3,
  dailyShakeCount: 20,
  dailyShareCount: 9,
  dailySpinTableCount: 9,
  dailyTaskIsGetAirDropReward: 1,
  dailyTaskIsGetLevelUpReward: 1,
  dailyTaskIsGetRedBagReward: 1,
  dailyTaskIsGetVideoReward: 1,
  dailyTaskShareRewardCount: 3,
  allServerAwardDailyCount: 9,
  allServerAwardVideoPerDay: 99,
  lotterySigned: true,
  lotterySignCount: 1,
  spinTableCount: 99,
  spinTableLastRefreshTime: now,
  sect_belong: 1,
  sect_dailyPlunderCount: 9,
  sect_dailyVisitCount: 9,
  sect_isGetDailySalary: true,
  wifes: [
    { id: 1, getLevel: 3 },
    { id: 2, getLevel: 7 },
  ],
  fishingData: { arr: [1], startTime: now },
  judge_curSeasonTime: now,
  judge_curTimeHasPlayCount: 2,
});

/** Starts the game with a fixed random number, so that only time changes what the screen shows. */
async function playAt(from: number, createTime: number): Promise<HeadlessPlayer> {
  // The spy must be in place before `collector` runs, so that random choices during the start of
  // the game are fixed too.
  vi.spyOn(Math, 'random').mockReturnValue(0.3);
  const spentGame = { tries: 0, exchanges: 0 };
  const player = await collector(
    { fiveBlessCar: 39 },
    {
      world: new World(from),
      save: usedUpDay(from),
      // The services keep their own record of the player, found by the openid of the phone's user,
      // so the used-up day is set there too. Its counts agree with `usedUpDay`: 30 videos, 9
      // visits and 9 plunders.
      before: ({ services, device }) =>
        services.setPlayer(device.phone.user.openid, {
          account: { createTime },
          today: { videos: 30, isSigned: true, visits: 9, plunders: 9 },
          arcade: { cattle: spentGame, pinball: spentGame, turtle: spentGame },
          blessings: { gods: 39 },
          bargains: { goals: { 1: { startTime: from, cents: 500 } } },
        }),
    },
  );
  return withoutBlessings(player);
}

/**
 * Lists all that an object and its children show. Leaves out the seconds of clocks, because the two readings that are compared
 * are some seconds apart.
 */
function readShown(object: UIObject, path: string): [string, string][] {
  // A hidden object drops out with its whole subtree. If it is visible in only one of the two
  // readings, its path is missing from the other, and the comparison fails.
  if (!object.visible || CHANGING_LABELS.includes(object.name)) return [];
  const { shownText = '', controllers = [], children = [] } = object as Component & { shownText?: string };
  const pages = controllers.map(({ name, selectedIndex }) => `${name}=${selectedIndex}`);
  // Cuts seconds only at the end of a text: "12:34:56" becomes "12:34", and "45秒" becomes empty.
  // Empty parts are filtered out below, so an object without text, gray state or controllers gets
  // an empty look but keeps its path.
  const look = [shownText.replace(/:\d\d$|\d+秒$/, ''), object.grayed && 'gray', ...pages];
  return [
    [path, look.filter(Boolean).join(' ')],
    ...children.flatMap((child, index) => readShown(child, `${path}.${child.name || index}`)),
  ];
}

// Each row holds a label, the start of the game, the time of waking and the creation time of the
// account. The first row goes from 20:00 on day 12 to 08:00:20 on day 13. The last two rows stay
// within one day and pass noon or 18:00 instead.
test.each([
  ['the first night', june(12, 20), june(13, 8, 0, 20), june(12, 9)],
  ['the end of a week', june(15, 22, 30), june(16, 10, 0, 20), june(14, 1)],
  ['noon and an opening of the quiz', june(12, 5), june(12, 13, 0, 20), june(10)],
  ['18:00, a season of the quiz and a draw of the jackpot', june(12, 13), june(12, 21, 0, 20), june(8)],
])(
  'after the phone has slept through %s, every open window shows the same as a newly opened one',
  async (_, from, to, created) => {
    const player = await playAt(from, created);
    const { uiRoot } = await import('../../src/ui/index.ts');
    const names = WINDOWS.map(([name]) => name);
    const openAll = async () => {
      for (const [name, record] of WINDOWS) player.game.open(name, record);
      await player.advance(3000);
    };
    const look = () => {
      const panes = uiRoot.windows.map(({ contentPane, constructor: { name } }) => ({ contentPane, name }));
      const own = panes.filter(({ name }) => names.includes(name));
      // Siblings with the same name share a path, and `Object.fromEntries` keeps the last of them.
      return Object.fromEntries(own.flatMap(({ contentPane, name }) => readShown(contentPane, name)));
    };
    await openAll();
    wakeAt(player, to);
    await player.advance(6000);
    // Read before the windows are closed, because `look` finds only what `uiRoot.windows` holds at
    // that moment.
    const slept = look();
    player.closeWindows();
    await openAll();
    expect(slept).toEqual(look());
  },
);

test.each(SCENES)(
  "after the phone has slept through midnight, the open %s shows the new day's data",
  async scene => {
    const player = await playAt(june(12, 13), june(12, 9));
    const look = () => Object.fromEntries(readShown(player.game.ViewMgr.Inst.currentScene!.view, scene));
    const enter = async () => {
      await player.open(scene);
      // Wait until the finger that points at the sects is hidden. Otherwise, only one of the two calls of `look` might find it.
      await player.advance(5500);
    };
    await enter();
    wakeAt(player, june(13, 16, 0, 20));
    await player.advance(6000);
    const slept = look();
    // Showing the current scene again does nothing, so the way through the lobby is needed to make
    // the scene show itself anew.
    await player.open('LobbyScene');
    await enter();
    expect(slept).toEqual(look());
  },
);
