import { expect, test } from 'vitest';
import { overhearEvents } from '../player/overhear.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';
import { setGameTime } from './steps.ts';

const LOGIN_REQUEST = 'vrkLogin.action';
const worldBeforeMidnight = () => new World(new Date('2025-06-11T23:59:45').getTime());

test('at midnight, all daily counters and flags are reset, and the lifetime totals stay', async () => {
  const player = await play({ world: worldBeforeMidnight(), save: { level: 8 } });
  const { data } = player.game.GameMgr.Inst;
  const counters = Object.keys(data).filter(name => typeof Reflect.get(data, name) === 'number');
  const daily = counters.filter(name =>
    /^daily|_daily|PerDay$|DailyCount$|^clickAirDropCnt|^lastRedBagRain/.test(name),
  );
  const lifetime = counters.filter(name =>
    /^(total|all[SR][he][ad])|_total|AllCount$|TotalCount$|^signCount/.test(name),
  );
  const each = (names: string[], value: number) => Object.fromEntries(names.map(name => [name, value]));
  Object.assign(data, each([...daily, ...lifetime], 1), {
    isAirDropAdByClick: true,
    lotterySigned: true,
    sect_isGetDailySalary: true,
    dailyIsShowNoCionWin: false,
    gotDailyMissionAward: [1],
    dailyFBTaskGetCounts: [{ taskId: 1, getCount: 1 }],
    newSignData: { signDay: 3, isSign: true },
    missionActiveAward: { activeValue: 60, awardIndex: [0], time: 5 },
    onlineData: { time: 500_000, task: { 0: 1 } },
    redCarPb: 50,
  });
  const heard = overhearEvents(player, 'GAME_NEXTDAY');
  await player.advance(30_000);

  expect(player.stored).toMatchObject({
    ...each(daily, 0),
    ...each(lifetime, 1),
    isAirDropAdByClick: false,
    lotterySigned: false,
    sect_isGetDailySalary: false,
    dailyIsShowNoCionWin: true,
    gotDailyMissionAward: [],
    dailyFBTaskGetCounts: [],
    newSignData: { signDay: 3, isSign: false },
    missionActiveAward: { activeValue: 0, awardIndex: [], time: 0 },
    redCarPb: 51,
  });
  expect(player.stored.onlineData.task).toEqual({});
  expect(player.stored.dailyShakeValue).toHaveLength(20);
  expect(heard).toHaveLength(1);
});

test('if the game is started on a later day, the daily counters are reset before the lobby shows', async () => {
  const player = await play({ save: { level: 7, dailyShakeCount: 4, dailyFBPlayVideoCount: 3 } });
  await player.restart({ awayMs: 3 * DAY });
  // The five blessings are not open at this level, so their daily counts are not reset.
  expect(player.stored).toMatchObject({ dailyShakeCount: 0, dailyFBPlayVideoCount: 3, redCarPb: 1 });
  expect(player.game.GameMgr.Inst.getLoginCountToday()).toBe(0);
});

test('at midnight, the game logs in again and takes over the backend’s counters', async () => {
  const player = await play({ world: worldBeforeMidnight() });
  const game = player.game.GameMgr.Inst;
  const created = new Date('2025-06-10T23:00').getTime();
  player.services.answer(LOGIN_REQUEST, {
    reply: { ttTime: 0, CreateTime: String(created), DiscipleNum: 4, LoginDayCount: 2 },
  });
  await player.advance(21_000);
  expect([game.CreateTime, game.cashServerMessage.FriendCount, game.serverdata.LoginDayCount]).toEqual([
    created,
    4,
    2,
  ]);
  expect(game.getDayByCreatTime()).toBe(3);
});

test.each(['nonsense', 'nothing'] as const)(
  'if the login at midnight gets the reply "%s", the daily counters are reset anyway, and the login is repeated until it succeeds',
  async order => {
    const player = await play({ world: worldBeforeMidnight(), save: { dailyShakeCount: 4 } });
    const { serverdata } = player.game.GameMgr.Inst;
    player.services.answer(LOGIN_REQUEST, order, 2);
    await player.advance(20_000);
    expect(player.stored.dailyShakeCount).toBe(0);
    expect(player.game.GameMgr.Inst.serverdata).toBe(serverdata);
    await player.advance(30_000);
    expect(player.game.GameMgr.Inst.serverdata).not.toBe(serverdata);
    expect(player.services.requests(LOGIN_REQUEST)).toHaveLength(4);
  },
);

/** Puts the phone's clock ahead of the services' clock. The game's own clock follows the phone's. */
function putClockAhead({ run }: HeadlessPlayer, ms: number): void {
  run.device.clockAhead += ms;
  run.host.jumpWallTime(ms);
}
const countLoginDays = ({ services, openid }: HeadlessPlayer) => services.player(openid).profile.loginDays;

test.each([6, 90])(
  'if the phone’s clock is %i s fast, midnight still starts only one new day',
  async seconds => {
    const player = await play({ world: worldBeforeMidnight() });
    const friend = { master: player.openid, masterTime: player.run.world.now() };
    player.services.setPlayer('a friend', { profile: friend });
    const heard = overhearEvents(player, 'GAME_NEXTDAY');
    putClockAhead(player, seconds * 1000);
    await player.advance(4 * MINUTE);
    const { dailyInviteNewCount } = player.game.GameMgr.Inst;
    expect([heard.length, countLoginDays(player), dailyInviteNewCount]).toEqual([1, 2, 0]);
    player.services.clearRequests();
    await player.advance(10 * MINUTE);
    expect(player.services.requests(LOGIN_REQUEST)).toEqual([]);
  },
);

test('if a phone’s fast clock has started the new day too early, a restart does not reset the daily counters again', async () => {
  const player = await play({
    world: worldBeforeMidnight(),
    save: { dailyShakeCount: 4, spinTableCount: 4 },
  });
  putClockAhead(player, 100_000);
  await player.advance(6000);
  const { GameMgr, GameDataMgr } = player.game;
  expect(GameMgr.Inst.data).toMatchObject({ dailyShakeCount: 0, spinTableCount: 0 });
  GameDataMgr.Inst.setDailyShakeCount(3);
  GameDataMgr.Inst.setSpinTableCount(3);
  await player.restart();
  expect(countLoginDays(player)).toBe(1);
  await player.advance(4 * MINUTE);
  expect(player.stored).toMatchObject({ dailyShakeCount: 3, spinTableCount: 3, redCarPb: 1 });
  expect(countLoginDays(player)).toBe(2);
});

test('if the backend never announces the new day, the game stops asking for it after a few minutes', async () => {
  const world = worldBeforeMidnight();
  const player = await play({ world });
  player.services.answer(LOGIN_REQUEST, { reply: { ttTime: 0, nowTime: world.now() } });
  await player.advance(5 * MINUTE);
  player.services.clearRequests();
  await player.advance(10 * MINUTE);
  expect(player.services.requests(LOGIN_REQUEST)).toEqual([]);
});

test('the wheel’s spins are renewed at midnight, noon and 18:00', async () => {
  const player = await play();
  const game = player.game.GameMgr.Inst;
  const countAfter = (last: string, now: string) => {
    Object.assign(game.data, {
      spinTableCount: 5,
      spinTableLastRefreshTime: Date.parse(`2025-06-${last}+08:00`),
    });
    setGameTime(player, `2025-06-${now}+08:00`);
    game.checkResetSpinTableCount();
    return game.data.spinTableCount;
  };
  expect(countAfter('11T11:59', '11T12:00')).toBe(0);
  expect(countAfter('11T12:01', '11T17:59')).toBe(5);
  expect(countAfter('11T17:59', '11T18:00')).toBe(0);
  expect(countAfter('11T18:00', '11T23:59')).toBe(5);
  expect(countAfter('11T23:59', '12T00:00')).toBe(0);
  expect(countAfter('11T13:00', '12T13:00')).toBe(0);
});
