// Plays a new player's first eight days. The game and the backend each keep their own calendar and counters, which must always
// agree.
import { expect, test, vi } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import { MathType } from '../../src/game/def/MathType.ts';
import { MissionState } from '../../src/game/def/MissionState.ts';
import { NewCashOutState } from '../../src/game/def/NewCashOutState.ts';
import { VideoParma } from '../../src/game/def/VideoParma.ts';
import { closeWindows, takeDoubleOffer } from '../lobby/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { REPLY_MS } from '../player/replies.ts';
import { World } from '../player/World.ts';
import { watchVideo } from '../videos/steps.ts';

const { First, Second, MainCashOut } = NewCashOutState;
const FIRST_DATE = 11;
/** On this day of the player's first week, a Monday, the "five blessings" activity starts anew. */
const NEW_PERIOD_DAY = 6;
/** The level that the first week's tasks require on each day. */
const LEVEL_ON_DAY = [10, 20, 25, 29, 32, 35, 38, 39];
const DAILY_VIDEOS = { plain: 21, visits: 4, plunders: 4, tickets: 5 };
const CASH_OUT_GUARD_MS = 30_000;
const READ_SCREEN_EVERY_MS = 500;

const timeOn = (day: number, ...time: number[]) => june(FIRST_DATE + day - 1, ...time);
const backendOf = (player: HeadlessPlayer) => player.services.player(player.openid);
const paidFor = (player: HeadlessPlayer, reason: string) =>
  backendOf(player)
    .payouts.filter(payout => payout.reason.startsWith(reason))
    .map(payout => payout.yuan);

/**
 * Starts the game. The returned function `faults` lists all failed requests, missing files, logged errors and error messages on
 * the screen, also those before a restart.
 */
async function watchedPlayer() {
  const world = new World(timeOn(1));
  const handle = vi.spyOn(world.services, 'handle');
  const player = await play({ world });
  const runs = [player.run];
  const words = new Set<string>();
  const readScreen = () => {
    for (const shown of player.words) words.add(shown);
  };
  player.run.engine.timers.loop(READ_SCREEN_EVERY_MS, readScreen, words);

  async function comeBack(time: number): Promise<void> {
    await player.restart({ awayMs: time - world.now() });
    runs.push(player.run);
    player.run.engine.timers.loop(READ_SCREEN_EVERY_MS, readScreen, words);
    await player.advance(REPLY_MS);
  }

  const faults = () => [
    ...handle.mock.calls
      .filter((_, i) => handle.mock.results[i].value?.status !== 200)
      .map(([{ url }]) => url),
    ...runs.flatMap(run => run.files.missed),
    ...runs.flatMap(run => run.host.logs.filter(line => line.level === 'error').map(line => line.text)),
    ...[...words].filter(shown => /暂未开放，|数据错误/.test(shown)),
  ];
  return { player, comeBack, faults };
}

/** Raises the player's counters, balance and level as a day of play in the lobby would do. */
async function skipDayInLobby(player: HeadlessPlayer, day: number): Promise<void> {
  const { GameMgr, GameDataMgr } = player.game;
  GameMgr.Inst.data.completeDailyMissionTimes += 6;
  GameDataMgr.Inst.AddRedBag(3);
  GameMgr.Inst.LevelUp(LEVEL_ON_DAY[day - 1]);
  await takeDoubleOffer(player, 'winGetCoinDouble');
  await closeWindows(player);
}

async function watchVideos(player: HeadlessPlayer, { plain = 0, visits = 0, plunders = 0, tickets = 0 }) {
  const offers = [
    ...Array(plain).fill({}),
    ...Array(visits).fill({ end: { parma: VideoParma.Visit } }),
    ...Array(plunders).fill({ end: { parma: VideoParma.Plunder } }),
    ...Array(tickets).fill({ base: player.game.platform.URL_AllServerActive }),
  ];
  for (const offer of offers) expect(await watchVideo(player, offer)).toEqual(['watched']);
}

/** Withdraws the new player's next sum. Checks that the backend pays if, and only if, the lobby shows the sum as ready. */
async function cashOut(player: HeadlessPlayer): Promise<void> {
  const manager = player.game.NewCashOutMgr.Inst;
  const { id, money } =
    manager.getNewCashOutState() === First
      ? manager.getNewCashOutDataForFirstDay()!
      : { id: 0, ...manager.getNewCashOutDataForSecondDay_Small()! };
  const isReady = !/再看|\d\d:\d\d/.test(player.text('lobbyscene.btn_newCashEnter'));
  const payouts = backendOf(player).payouts.length;
  manager.requestNewCashOut(id, money);
  await player.advance(REPLY_MS);
  expect(backendOf(player).payouts.length - payouts).toBe(Number(isReady));
  if (isReady) await player.tap('winGetCashSuccess.btn_sure');
  await player.advance(CASH_OUT_GUARD_MS);
}

/** Claims all finished tasks of the first week. Checks that the backend pays if, and only if, the progress bar is full. */
async function claimWelfare(player: HeadlessPlayer): Promise<void> {
  const welfare = player.game.NewPlayerWelfareMgr.Inst;
  if (!welfare.isValid()) return;
  const tree = welfare.welfareData!;
  for (const { day, info } of tree.dayInfos.slice(0, welfare.getDay().dayIndex)) {
    for (const task of info.filter(({ state }) => state === MissionState.canGet)) {
      welfare.setWelfareData(day, task.type);
      tree.progress += task.award;
    }
  }
  welfare.updateDataState();
  welfare.requestCashOut();
  await player.advance(REPLY_MS);
  expect(backendOf(player).newcomer.hasDrawnWelfare).toBe(tree.progress >= tree.totalAward);
  if (!welfare.isValid()) await player.tap('winGetCashSuccess.btn_sure');
}

/** Takes a higher rank in the sect, the red packets and the jackpot prize, if the backend says that they are ready. */
async function takeRewards(player: HeadlessPlayer): Promise<void> {
  const sect = player.game.SectMgr.Inst;
  const jackpot = player.game.AllServerAwardActiveMgr.Inst;
  sect.reqSectServerMessage();
  jackpot.requestActiveData();
  await player.advance(REPLY_MS);
  const { UpState, WorthyDrawState, WorthyMoney } = sect.sectServerMessage;
  const { award, gotAward, type, worthyDrawState, worthyMoney } = jackpot.allSerAwardPlayerData!;
  if (UpState === 1) sect.Sect_levelUp();
  if (WorthyDrawState === 1) sect.extraPacket.withdraw(WorthyMoney);
  if (worthyDrawState === 1) jackpot.requestGetAward(false, worthyMoney, 3);
  if (award > 0 && !gotAward) jackpot.requestGetAward(false, award, type);
  await player.advance(REPLY_MS);
}

function expectAgreement(player: HeadlessPlayer, day: number): void {
  const { GameMgr, NewPlayerWelfareMgr, SectMgr, AllServerAwardActiveMgr } = player.game;
  const { serverdata, cashServerMessage, data } = GameMgr.Inst;
  const { profile, newcomer, today, blessings, sect, jackpot } = backendOf(player);
  const days = [serverdata.LoginDayCount, profile.loginDays, NewPlayerWelfareMgr.Inst.getDay().realDay];
  expect(days).toEqual([day, day, day]);
  expect(cashServerMessage).toMatchObject({
    UserLevel: data.level,
    RegisterUserVideoCount: newcomer.videos,
    RegisterUserSplitVideoCount: newcomer.videosSinceDraw,
  });
  expect(data).toMatchObject({
    currency: { RedBag: profile.balance },
    dailyPlayVideoCount: today.videos,
    newCashOutList: newcomer.firstDayDraws,
    newCashOutSecondDayIndex: newcomer.drawIndex,
    fiveBlessCar: blessings.gods,
    lastFiveBlessCar: blessings.lastGods,
    canGetFIveCar: true,
  });
  expect(SectMgr.Inst.sectServerMessage).toMatchObject({
    SectLevel: sect.post,
    VisitCount: today.visits,
    RavenCount: today.plunders,
  });
  expect(AllServerAwardActiveMgr.Inst.allSerAwardActiveData!.phase).toBe(jackpot.round);
  expect(SectMgr.Inst.getsect_showMessageList().at(-1)!.time).toBeLessThan(player.services.now());
}

test("during a new player's first eight days, the game and the backend count days, videos and money alike", async () => {
  const { player, comeBack, faults } = await watchedPlayer();
  const stage = () => player.game.NewCashOutMgr.Inst.getNewCashOutState();
  const round = () => player.game.AllServerAwardActiveMgr.Inst.allSerAwardActiveData!.phase;
  player.game.GameDataMgr.Inst.setSect_belong(1);

  for (let day = 1; day <= 8; day++) {
    // Start some minutes later each morning, so that waits of 24 hours are over.
    if (day > 1) await comeBack(timeOn(day, 10, 10 * day));
    expect(stage()).toBe(day === 1 ? First : Second);
    await skipDayInLobby(player, day);
    await cashOut(player);
    await watchVideos(player, DAILY_VIDEOS);
    await cashOut(player);
    player.game.ActiveMgr.Inst.changeCurrencyFiveBlessCar(MathType.add);
    await claimWelfare(player);
    await takeRewards(player);
    expectAgreement(player, day);
    expect(player.stored.fiveBlessCar).toBe(day < NEW_PERIOD_DAY ? day : day - NEW_PERIOD_DAY + 1);

    if (day === 1) {
      await cashOut(player);
      // Let midnight pass while the game runs.
      await comeBack(timeOn(1, 23, 59, 50));
      await player.advance(20_000);
      expect(stage()).toBe(Second);
      await takeRewards(player);
      expectAgreement(player, 2);
    }
    if (day === 2) {
      // Let a jackpot round end while the game runs.
      await comeBack(timeOn(2, 19, 59, 50));
      const ending = round();
      await watchVideos(player, { plain: 10 });
      expect(round()).toBe(ending + 1);
      await cashOut(player);
    }
  }

  expect(stage()).toBe(MainCashOut);
  expect(player.game.SectMgr.Inst.getSect_level()).toBe(3);
  const { wanyuanCashList, sectCashList, currency } = player.stored;
  expect(paidFor(player, 'first day')).toEqual([0.3, 0.5]);
  expect(paidFor(player, 'second day')).toEqual([0.3, 0.5, 1, 2, 2, 3, 4, 6]);
  expect(currency.RedBaged).toBeCloseTo(19.6);
  expect(paidFor(player, 'welfare')).toEqual([5]);
  expect(paidFor(player, 'sect')).toEqual([0.3, 0.3, 0.3, 0.3]);
  expect(paidFor(player, 'jackpot prize')).toHaveLength(1);
  expect(sectCashList.map(({ money }) => money)).toEqual(paidFor(player, 'sect'));
  expect(wanyuanCashList.map(({ money }) => money)).toEqual(paidFor(player, 'jackpot'));
  await closeWindows(player);
  expect(faults()).toEqual([]);
});
