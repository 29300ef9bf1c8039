// The player must get what the quiz owes: a game that a video has paid for, and the coins of a finished game.
import { expect, test } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { holdUp, OPENED_MS, wallet } from '../payout/steps.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { wakeAt } from '../player/steps.ts';
import { MINUTE } from '../player/time.ts';
import { at, atCourt } from './steps.ts';

/**
 * A save with one game already played in the morning season, because 9:00 lies between 6 and 14
 * o'clock. With it the start button asks for a video first, so tests about paid games begin here.
 * Once the clock reaches 15:00 the same save belongs to a past season, and the first game is free
 * again.
 */
const AFTER_FIRST_GAME = { judge_curSeasonTime: at(9).world.now(), judge_curTimeHasPlayCount: 1 };
const START_BUTTON = 'judgescene.btn_start';
const VIDEO_WATCHED_STEP = '1';
/**
 * Tells the player that a game unfinished when the quiz closes pays no coins. The longer text
 * below adds that one more game is free, and is expected only where a video was spent on the game
 * that was cut short.
 */
const UNPAID = '活动结束时没答完的一局不发仙玉';
const UNPAID_BUT_REPLACED = `${UNPAID}，可免费再玩一局`;

test.each<[string, Order]>([
  ['mkStart', { error: 1 }],
  ['mkStart', 'lost'],
  ['mkIndex', 'nothing'],
])(
  'a quiz game that the player has paid for with a video can be started later if %s gets the reply %j',
  async (action, order) => {
    // The path has three parts: the video is watched but the game can't begin, the restarted app
    // begins it without a second video, and the game after that costs a video again. The last part
    // proves that the payment was used up.
    const { player, start, asked } = await atCourt({ save: AFTER_FIRST_GAME });
    // Counts only the reports of a video watched to its end, so other steps reported under the
    // same number don't disturb the result.
    const videos = () => player.reports(4709).filter(step => step === VIDEO_WATCHED_STEP).length;
    player.services.answer(`${action}.action`, order, 1);
    // The 6 seconds on top of the video leave time for the failed request to be given up. Only
    // then is the button expected to be usable again, with the text for a free start.
    await player.tap(START_BUTTON, VIDEO_OVER_MS + 6000);
    expect([player.canTap(START_BUTTON), player.text(START_BUTTON)]).toEqual([true, '免费开始']);
    await player.restart();
    await player.open('JudgeScene');
    await start();
    // One video in total, and two games counted: the one from the save and the one that has just
    // begun.
    expect([videos(), player.stored.judge_curTimeHasPlayCount]).toEqual([1, 2]);
    // Without a start time no game is running after the restart, so the next tap has to pay for a
    // new game instead of resuming this one.
    player.game.GameDataMgr.Inst.setJudge_curStartTime(null);
    await player.restart();
    await player.open('JudgeScene');
    await player.tap(START_BUTTON, VIDEO_OVER_MS);
    await asked();
    expect(videos()).toBe(2);
  },
);

test('if the player pays for another quiz game while in the lobby, its time starts only when the player sees the questions', async () => {
  const { player, asked } = await atCourt({ save: AFTER_FIRST_GAME });
  await player.tap('judgescene.btn_home');
  await player.open('WinJudgeGameAgain');
  await player.tap('winJudgeGameAgain.btn_onceMore', VIDEO_OVER_MS);
  await asked();
  // Accepts a clock below ten seconds in either notation: "00:00:07" and "0:0:07" match,
  // "00:00:12" doesn't. A clock that had started in the lobby, before the questions were visible,
  // would risk being past that.
  expect(player.text('judgescene.t_time')).toMatch(/^0?0:0?0:0\d$/);
});

test('the coins of a finished quiz game are paid after a restart of the app, and only once', async () => {
  const { player, start, answer, miss } = await atCourt();
  await start();
  await answer(true);
  for (let misses = 0; misses < 3; misses++) await miss();
  // Read after the third miss but before the result window is confirmed. If the coins were
  // credited as soon as the game ended, the difference below would be 0 and the test would fail.
  const before = player.stored.currency.Coin;
  await player.restart();
  await player.tapWhenThere('winJudgeResult.btn_get');
  await player.tapWhenThere('winGetCoin.btn_sure');
  const gained = player.stored.currency.Coin - before;
  // One right answer is worth 0.005 of the level's `gold_video`; with a value of 1000 that would
  // be 5 coins. The comparison is approximate because the product is a fraction.
  expect(gained).toBeCloseTo(player.game.LevelMgr.Inst.config.gold_video * 0.005);
  await player.restart();
  // A result that was still owed would open its window again after this second restart, so an
  // empty list shows that the debt was settled.
  expect(player.windows).toEqual([]);
});

/**
 * Ends a game early with exactly one right answer, because the third miss finishes it. That is why
 * the tests that use it look for a `rightCount` of 1 at the backend.
 */
async function playToItsEnd({ start, answer, miss }: Awaited<ReturnType<typeof atCourt>>): Promise<void> {
  await start();
  await answer(true);
  for (let misses = 0; misses < 3; misses++) await miss();
}

// With 'nothing' the report never takes effect at the backend; with 'lost' the backend has handled
// it and only the reply disappears. In the second case the app sends the same report twice, which
// must not change the result.
test.each<[string, Order, (player: HeadlessPlayer) => Promise<void>]>([
  ['while the game runs', 'nothing', player => player.advance(9000)],
  ['after a restart', 'nothing', player => player.restart()],
  ['after a restart, if only the reply was lost', 'lost', player => player.restart()],
])('if the report of a finished quiz game is lost, it is sent again %s', async (_, order, goOn) => {
  const court = await atCourt();
  const { player } = court;
  // The order holds for one request only, so the repeated report gets through. It has to be set
  // before the game ends, as the report leaves at that moment.
  player.services.answer('mkEnd.action', order, 1);
  await playToItsEnd(court);
  await goOn(player);
  await player.advance(1000);
  const { best } = player.services.player(player.openid).quiz;
  // An empty `openDraws` means that no report is waiting any more. The array must match in length,
  // so a leftover entry would fail here.
  expect([best, player.stored.openDraws]).toMatchObject([{ rightCount: 1 }, []]);
});

test('a finished quiz game that an older save record marks as unreported is reported', async () => {
  const court = await atCourt();
  const { player } = court;
  // Without a count the order stays until `lift`, so the app can't deliver the report by itself
  // before the save is rewritten below.
  player.services.answer('mkEnd.action', 'nothing');
  await playToItsEnd(court);
  player.services.lift();
  // Turns the save into the older form: no entry in `openDraws`, only the flag. The assignment
  // changes just the data in memory, so `SaveData` must follow before the restart, which reads the
  // stored record.
  Object.assign(player.game.GameMgr.Inst.data, { openDraws: [], judge_isEndOwed: true });
  player.game.GameMgr.Inst.SaveData();
  await player.restart();
  await player.advance(1000);
  expect(player.services.player(player.openid).quiz.best).toMatchObject({ rightCount: 1 });
  // The flag has to be cleared once the report is through, otherwise each start of the app would
  // find the same debt again.
  expect(player.stored.judge_isEndOwed).toBe(false);
});

test.each<[string, Order]>([
  ['the report was lost', 'nothing'],
  ['the reply was lost', 'lost'],
])(
  "the last answer of a quiz game counts even if %s, and the player's new rank is shown",
  async (_, order) => {
    const { player, start, answer, choose } = await atCourt({ switches: { active: '0' } });
    await start();
    // A game has 20 questions. The order for `mkAnswer` is set only after 19 of them, so that its
    // single use falls on the answer that completes the game.
    for (let question = 0; question < 19; question++) await answer(true);
    player.services.answer('mkAnswer.action', order, 1);
    await answer(true);
    await choose('winJudgeResult.btn_get');
    await choose('winGetCoin.btn_sure');
    await player.waitFor('winJudgeGameAgain');
    // The rank is checked in two places, the window that offers another game and the quiz screen
    // behind it. Both must show the rank that includes the twentieth answer.
    expect([player.text('winJudgeGameAgain.t_rank'), player.text('judgescene.t_rank')]).toEqual([
      '1',
      '实时排名:1',
    ]);
  },
);

test("if the backend fails at the end of a quiz game, the game's result is still counted after a restart", async () => {
  const court = await atCourt({ switches: { active: '0' } });
  const { player, start, answer, miss, choose } = court;
  await start();
  await answer(true);
  await miss();
  await miss();
  // Set before the third miss, so the backend is already silent when the game ends, and also when
  // the player pays for the next game.
  player.services.answer('game', 'nothing');
  await miss();
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  // The player watches a video here, but the game can't begin. The button must then offer a free
  // start, so that the payment isn't lost along with the connection.
  await player.tap(START_BUTTON, VIDEO_OVER_MS + 6000);
  expect([player.windows, player.canTap(START_BUTTON), player.text(START_BUTTON)]).toEqual([
    [],
    true,
    '免费开始',
  ]);
  player.services.lift();
  await player.restart();
  // Gives the app a full minute after the restart to deliver what it still has to report, without
  // fixing the moment at which it tries again.
  await player.advance(MINUTE);
  expect(player.services.player(player.openid).quiz.best).toMatchObject({ rightCount: 1 });
  expect(player.stored.openDraws).toEqual([]);
});

test('no new quiz game begins before the backend knows that the last one has ended', async () => {
  const court = await atCourt();
  const { player, choose, asked, sent } = court;
  // No count is given, so every attempt to report the end fails until `lift`. A single failure
  // would be repaired by the next attempt and wouldn't hold the new game back.
  player.services.answer('mkEnd.action', 'nothing');
  await playToItsEnd(court);
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  await choose('winJudgeGameAgain.btn_onceMore');
  await player.waitFor(() => player.words.includes('网络异常，请重试'));
  await choose('winAddExtraRedProgCommon.btn_sure');
  // The one request is that of the first game. A second one here would mean that a new game was
  // asked for while the backend still took the old one to be running.
  expect(sent('mkStart')).toHaveLength(1);
  player.services.lift();
  await choose(START_BUTTON);
  await asked();
  expect(player.services.player(player.openid).quiz).toMatchObject({ best: { rightCount: 1 }, answers: {} });
});

// The game is played in the last 30 seconds before 14:00 and its report fails until the clock
// stands at 15:01. The report is then a season old, and waiting for it must not keep the player
// from starting.
test("a quiz game whose end wasn't reported before its season closed doesn't hold up games in the next season", async () => {
  const court = await atCourt({ ...at(13, 59, 30), switches: { active: '0' } });
  const { player, start, choose } = court;
  player.services.answer('mkEnd.action', 'nothing');
  await playToItsEnd(court);
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  wakeAt(player, at(15, 1).world.now());
  await player.advance(2000);
  await player.closeWindows();
  player.services.lift();
  await start();
  // Nothing may be left to report, and the new game must have no answers yet: this comparison is
  // exact, so an answer carried over from the old game would fail it.
  expect([player.stored.openDraws, player.services.player(player.openid).quiz.answers]).toEqual([[], {}]);
});

// The game itself is the free first one of the season, so the number of free games depends on the
// video alone: one if it was watched, none if it was skipped. `as const` keeps the outcomes as
// literal types rather than plain strings.
test.each([
  ['watched', 1, UNPAID_BUT_REPLACED],
  ['skipped', 0, UNPAID],
] as const)(
  'if the quiz closes during a video for a second answer (%s), the player learns what is lost, and has %i more free games',
  async (outcome, paidGames, notice) => {
    const { player, start, answer } = await atCourt(at(13, 59, 40));
    player.screen.adOutcomes.rewarded = outcome;
    await start();
    await answer(false);
    await player.waitFor('winAnswerAgain');
    // Moves the game's own clock to 300 ms before 14:00. At 13:59:50, for example, this advances
    // 9,700 ms. The video started next outlasts the rest, so the quiz closes while it plays.
    await player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime - 300);
    await player.tap('winAnswerAgain.btn_video', VIDEO_OVER_MS);
    await player.waitFor(() => player.words.includes(notice), 2500);
    expect([player.windows, player.sees(START_BUTTON), player.stored.judge_paidCount]).toEqual([
      [],
      true,
      paidGames,
    ]);
  },
);

test.each([
  ['right', true, 500],
  ['wrong', false, 2300],
])(
  'a quiz game pays its coins if the last answer was given just before the quiz closes (the answer is %s)',
  async (_, isRight, beforeEndMs) => {
    const { player, start, answer, choose, asked, coinsGained } = await atCourt({
      ...at(13, 56),
      switches: { active: '0' },
    });
    await start();
    for (let question = 0; question < 19; question++) await answer(true);
    // Waits for the twentieth question before the remaining time is measured. Otherwise the time
    // that the question takes to appear would be spent after the jump, and the quiz could close
    // before the answer.
    await asked();
    await player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime - beforeEndMs);
    await answer(isRight);
    await choose('winJudgeResult.btn_get');
    await choose('winGetCoin.btn_sure');
    expect(coinsGained()).toBeGreaterThan(0);
    expect(player.windows).toEqual([]);
  },
);

test('if the backend has lost the questions of a paid quiz game, a new game begins without another video', async () => {
  // The save claims a second game that began at 9:59, but the backend of this new world holds no
  // questions for it. The app has to treat the game as paid and replace it, not resume it.
  const save = {
    ...AFTER_FIRST_GAME,
    judge_curTimeHasPlayCount: 2,
    judge_curStartTime: at(9, 59).world.now(),
  };
  const { player, asked, ads } = await atCourt({ save });
  expect(player.text(START_BUTTON)).toBe('免费开始');
  await player.tap(START_BUTTON);
  await asked();
  // No rewarded video was requested, and no paid game is left over: the replacement has been used
  // by the game that just began.
  expect([ads('rewarded'), player.stored.judge_paidCount]).toEqual([[], 0]);
});

test('if the player leaves right after the video for a quiz game, their next quiz game needs no video', async () => {
  const { player } = await atCourt({ save: AFTER_FIRST_GAME });
  // A waiting video ends only when `finishVideo` is called, so the test can place its end exactly
  // 100 ms before the player leaves.
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.tap(START_BUTTON);
  finishVideo(player);
  await player.advance(100);
  await player.tap('judgescene.btn_home');
  await player.advance(3000);
  await player.open('JudgeScene');
  expect([player.canTap(START_BUTTON), player.text(START_BUTTON), player.stored.judge_paidCount]).toEqual([
    true,
    '免费开始',
    1,
  ]);
});

/**
 * Takes the latest rewarded video, since earlier ones may be in the list, and starts it before
 * finishing it. The test must have caused a video first; with none in the list this throws.
 */
function finishVideo(player: HeadlessPlayer): void {
  const ad = player.screen.ads.findLast(({ kind }) => kind === 'rewarded')!;
  ad.start();
  ad.finish();
}

// Both cases start at 13:58:50. After 30 seconds it is 13:59:20, still open but inside the last
// minute; after 80 seconds it is 14:00:10. In both the paid game must be kept for the next season
// instead of being started.
test.each([
  ['less than a minute before the quiz closes', 30_000],
  ['after the quiz has closed', 80_000],
])('if the video for a quiz game ends %s, the player learns that the game is kept', async (_, videoMs) => {
  const { player, sent } = await atCourt({ ...at(13, 58, 50), save: AFTER_FIRST_GAME });
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.tap(START_BUTTON);
  await player.advance(videoMs);
  finishVideo(player);
  await player.advance(500);
  expect(player.words).toContain('本轮来不及答完，这一局留到下轮');
  await player.advance(3000);
  expect([sent('mkStart'), player.text(START_BUTTON), player.stored.judge_paidCount]).toEqual([
    [],
    '免费开始',
    1,
  ]);
});

// There are two ways to pay for a game, the start button and the window that offers another one.
// Both must refuse before a video is requested, as a video watched now would buy a game that can't
// be finished.
test("in the quiz's last minute, the player can't watch a video for another game, and learns why", async () => {
  const { player, ads } = await atCourt({ ...at(13, 59, 10), save: AFTER_FIRST_GAME });
  const refusal = '本轮来不及答完一局了，下轮再来吧';
  await player.tap(START_BUTTON);
  expect(player.words).toContain(refusal);
  await player.advance(3000);
  await player.open('WinJudgeGameAgain');
  await player.tap('winJudgeGameAgain.btn_onceMore');
  expect(player.words).toContain(refusal);
  expect(ads('rewarded')).toEqual([]);
});

/**
 * Stops 1.2 seconds after 14:00, with the quiz screen open all the time, so the app has to notice
 * the closing by itself.
 */
const waitUntilItCloses = (player: HeadlessPlayer) =>
  player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime + 1200);
/**
 * Leaves the quiz and wakes the app at 16:00, when the next season is already open. The player
 * never sees the closing, so the notice has to wait for their return. Other windows are closed
 * first, as they could cover the quiz.
 */
async function returnInTheNextSeason(player: HeadlessPlayer): Promise<void> {
  await player.tap('judgescene.btn_home');
  wakeAt(player, at(16).world.now());
  await player.advance(2000);
  await player.closeWindows();
  await player.open('JudgeScene');
}

test.each([
  ['free', 'while the player watches', 0, waitUntilItCloses, UNPAID],
  ['free', 'while the player is away', 0, returnInTheNextSeason, UNPAID],
  ['paid', 'while the player watches', 1, waitUntilItCloses, UNPAID_BUT_REPLACED],
  ['paid', 'while the player is away', 1, returnInTheNextSeason, UNPAID_BUT_REPLACED],
])(
  'if the quiz closes during a %s game, %s, they learn what becomes of its coins and of the game',
  async (_, __, paidGames, goOn, notice) => {
    // The paid case needs both parts of the save: a first game already played, so that the free
    // one is gone, and one paid game in reserve for `start` to use.
    const save = paidGames ? { ...AFTER_FIRST_GAME, judge_paidCount: 1 } : {};
    const { player, start, answer } = await atCourt({ ...at(13, 59, 30), save });
    await start();
    await answer(true);
    // Shows that starting has used up the reserve. The 1 expected at the end of the paid case is
    // therefore a game given back, not one that was never taken.
    expect(player.stored.judge_paidCount).toBe(0);
    await goOn(player);
    expect(player.words).toContain(notice);
    expect([player.stored.judge_paidCount, player.stored.judge_curStartTime]).toEqual([paidGames, null]);
  },
);

test("the free first quiz game of a season doesn't use up the game that an earlier video has paid for", async () => {
  const { player, start } = await atCourt({ save: { judge_paidCount: 1 } });
  await start();
  expect(player.stored.judge_paidCount).toBe(1);
});

test("a late video for a quiz game doesn't interrupt another game that the player has started meanwhile", async () => {
  const { player } = await atCourt({ save: { ...AFTER_FIRST_GAME, level: 12 } });
  await player.open('TurtleScene');
  await player.advance(3000);
  await player.open('JudgeScene');
  // Waits 0 ms after the tap, so the video is still running when the player moves on to the other
  // game. It ends during the wait that follows the tap on that game's start button.
  await player.tap(START_BUTTON, 0);
  await player.open('TurtleScene');
  await player.tap('TurtleScene.btn_start', VIDEO_OVER_MS);
  expect([player.sees('TurtleScene.t_countdown'), player.stored.judge_paidCount]).toEqual([true, 1]);
});

test.each<[string, (player: HeadlessPlayer) => Promise<void>]>([
  ['', player => player.advance(2500)],
  [' and the app has ended', player => player.restart()],
])('cash for a quiz rank is listed as paid even if the reply was lost%s', async (_, goOn) => {
  const { player } = await atCourt();
  player.services.setPlayer(player.openid, { quiz: { reward: { yuan: 3, from: 0 } } });
  // `atCourt` has already opened the quiz before the reward was set, so the player must leave and
  // come back for the app to ask the backend again.
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  player.services.answer('mkDraw.action', 'lost', 1);
  await player.tapWhenThere('winGetJudgeRankCash', 2000);
  await goOn(player);
  await player.advance(1000);
  // The wallet must hold a single 3: the repeated request may not pay twice. The list must hold
  // the payment although the first reply, which confirmed it, never arrived.
  expect([wallet(player), player.stored]).toMatchObject([
    [3],
    { judgeCashList: [{ money: 3 }], openDraws: [] },
  ]);
});

test('a player who waits on the quiz screen until the quiz opens plays the first game for free', async () => {
  const { player, start, asked } = await atCourt({ ...at(14, 59, 50), save: AFTER_FIRST_GAME });
  // 14:59:50 plus 15 seconds is 15:00:05, just after the afternoon season opens. The game in the
  // save was played in the morning and must no longer count.
  await player.advance(15_000);
  expect([player.windows, player.text(START_BUTTON)]).toEqual([[], '免费开始']);
  await start();
  await player.tap('judgescene.btn_home');
  await player.open('JudgeScene');
  await asked();
});

test("a refused request for the quiz ranking isn't repeated", async () => {
  const { player, sent } = await atCourt();
  player.services.answer('mkIndex.action', { error: 1 });
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  player.services.clearRequests();
  await player.advance(MINUTE);
  // An error is an answer, unlike silence, so asking again wouldn't help. The earlier requests are
  // cleared first, so that only repeats within the following minute would show up.
  expect(sent('mkIndex')).toEqual([]);
});

test('a quiz season that ends while the phone sleeps pays its cash, and the ranking starts over', async () => {
  const { player } = await atCourt(at(13));
  const { services, openid } = player;
  const standing = () => [player.text('judgescene.t_rank'), player.windows];
  services.setPlayer(openid, { quiz: { best: { rightCount: 20, useTime: 60 } } });
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  expect(standing()).toEqual(['实时排名:1', []]);
  // The first ranking request after the phone wakes gets no reply. The app has to ask again within
  // the 6 seconds below, or the old rank would stay and the cash wouldn't be offered.
  services.answer('mkIndex.action', 'nothing', 1);
  wakeAt(player, at(16).world.now());
  await player.advance(6000);
  expect(standing()).toEqual(['实时排名:未上榜', ['winGetJudgeRankCash']]);
});

test("when a quiz season ends, the player's rank in it disappears from the screen", async () => {
  const { player } = await atCourt(at(13, 59, 40));
  player.services.setPlayer(player.openid, { quiz: { best: { rightCount: 20, useTime: 60 } } });
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  expect(player.text('judgescene.t_rank')).toBe('实时排名:1');
  await player.advance(at(14).world.now() - player.game.QJCommonMgr.Inst.nowTime + 2000);
  expect(player.text('judgescene.t_rank')).toBe('实时排名:未上榜');
});

test('while the player plays the quiz, the cash prize of the last season waits, and is offered after the game', async () => {
  const court = await atCourt({ ...at(16), switches: { active: '0' } });
  const { player, start, choose, miss } = court;
  const PACKET = 'winGetJudgeRankCash';
  await player.open('LobbyScene');
  player.services.setPlayer(player.openid, { quiz: { reward: { yuan: 3, from: 0, isTaken: false } } });
  // The first attempt to take the cash is refused, so the prize is still owed while the game is
  // played. Only this one request fails; the tap at the end of the test succeeds.
  player.services.answer('mkDraw.action', { error: 43 }, 1);
  await player.open('JudgeScene');
  await player.advance(600);
  await player.tap(PACKET, OPENED_MS);
  await playToItsEnd(court);
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  // Lets the next game fail to start. The player is then between two games, which is a moment when
  // the waiting prize may appear, and the failed start must still leave them a free game.
  player.services.answer('mkStart.action', { error: 1 }, 1);
  await choose('winJudgeGameAgain.btn_onceMore');
  await player.waitFor(() => player.words.includes('数据错误'));
  await player.advance(3000);
  expect([player.windows, player.text(START_BUTTON)]).toEqual([[PACKET], '免费开始']);
  await player.closeWindows();
  await start();
  // The prize was closed without being taken and is still owed, yet it must not come back over the
  // running game.
  expect(player.windows).toEqual([]);
  for (let misses = 0; misses < 3; misses++) await miss();
  await choose('winJudgeResult.btn_leave');
  await choose('winJudgeGameAgain.btn_close');
  await player.tap(PACKET, OPENED_MS);
  expect(wallet(player)).toEqual([3]);
});

test("a cash prize of the quiz that becomes known while a game begins isn't shown over the game", async () => {
  const { player, start } = await atCourt(at(16));
  await player.open('LobbyScene');
  player.services.setPlayer(player.openid, { quiz: { reward: { yuan: 3, from: 0, isTaken: false } } });
  // Both replies take equally long, so the app learns of the prize while the game is about to
  // begin, and neither can simply win by arriving much earlier.
  player.services.answer('mkIndex.action', { delay: 1500 }, 1);
  player.services.answer('mkStart.action', { delay: 1500 }, 1);
  await player.open('JudgeScene');
  await start();
  expect(player.windows).toEqual([]);
});

test("the cash prize of the last quiz season isn't offered again while it is being paid", async () => {
  const { player } = await atCourt(at(16));
  await player.open('LobbyScene');
  player.services.setPlayer(player.openid, { quiz: { reward: { yuan: 3, from: 0, isTaken: false } } });
  await player.open('JudgeScene');
  await player.advance(600);
  // The payment is held up past the 1400 ms that follow the tap. The player therefore returns to
  // the quiz while it is unfinished, when the prize could still look untaken.
  holdUp(player, 'mkDraw.action', 1800);
  await player.tap('winGetJudgeRankCash', 1400);
  await player.open('LobbyScene');
  await player.open('JudgeScene');
  await player.advance(300);
  expect(player.windows).toEqual([]);
  await player.advance(2000);
  expect([player.windows, wallet(player)]).toEqual([['winGetCashSuccess'], [3]]);
});

test('if the video for a quiz game ends while a reward is open, the player can start the game for free afterwards', async () => {
  const { player, start, choose } = await atCourt({ save: AFTER_FIRST_GAME, switches: { active: '0' } });
  await player.tap(START_BUTTON, 100);
  player.game.GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.crane);
  await player.advance(VIDEO_OVER_MS);
  // The video is over but the reward window is still open. The game must not have begun beneath
  // it, because its time would run while the player can't see the questions.
  expect([player.windows, player.stored.judge_curStartTime]).toEqual([['winGetRedBag'], null]);
  await choose('winGetRedBag');
  await choose('winHasGetRedBag.btn_sure');
  expect(player.text(START_BUTTON)).toBe('免费开始');
  await start();
  expect(player.windows).toEqual([]);
});

test('another quiz game is offered only after all other rewards, and no window covers it when it begins', async () => {
  const court = await atCourt({ ...at(16), switches: { active: '0' } });
  const { player, choose, asked } = court;
  await playToItsEnd(court);
  player.game.GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.crane);
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  // Two seconds are enough for a wrongly timed offer of another game to show itself; only the red
  // packet may be open until the player has taken it.
  await player.advance(2000);
  expect(player.windows).toEqual(['winGetRedBag']);
  await choose('winGetRedBag');
  await choose('winHasGetRedBag.btn_sure');
  await choose('winJudgeGameAgain.btn_onceMore');
  await asked();
  expect(player.windows).toEqual([]);
});

// Each function brings the player to the point where the start button works but the offer of
// another game hasn't opened yet. The first delays the ranking, the second keeps another reward in
// the way.
test.each<[string, (court: Awaited<ReturnType<typeof atCourt>>) => Promise<void>]>([
  [
    'the backend was slow',
    async ({ player, choose }) => {
      player.services.answer('mkIndex.action', { delay: 1500 });
      await choose('winJudgeResult.btn_get');
      await choose('winGetCoin.btn_sure');
      await player.waitFor(() => player.canTap(START_BUTTON));
    },
  ],
  [
    'another reward was open',
    async ({ player, choose }) => {
      player.game.GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.crane);
      await choose('winJudgeResult.btn_get');
      await choose('winGetCoin.btn_sure');
      await choose('winGetRedBag');
      await player.waitFor(() => player.canTap('winHasGetRedBag.btn_sure'));
      await player.advance(200);
      // Waits only 50 ms after closing the reward, so the test can tap the start button before the
      // offer opens. The 200 ms above let the opening animation end, as `choose` does.
      await player.tap('winHasGetRedBag.btn_sure', 50);
    },
  ],
])(
  'when a quiz game begins, the window that offers another game is closed, even if the window opened late (%s)',
  async (_, read) => {
    const court = await atCourt({ ...at(16), switches: { active: '0' } });
    const { player, asked } = court;
    await playToItsEnd(court);
    await read(court);
    await player.tap(START_BUTTON, 0);
    // The offer must really have opened after the tap on the start button. Without this wait the
    // test would also pass if the window never came, and would prove nothing about closing it.
    await player.waitFor('winJudgeGameAgain');
    await asked();
    expect(player.windows).toEqual([]);
  },
);

test('a player who leaves the quiz before its ranking has loaded is offered the cash for their rank on the next visit', async () => {
  const { player } = await atCourt();
  player.services.setPlayer(player.openid, { quiz: { reward: { yuan: 3, from: 0 } } });
  await player.open('LobbyScene');
  // Opens the screen through the game itself and doesn't wait, so that the player is back in the
  // lobby before the ranking arrives.
  player.game.open('JudgeScene');
  await player.open('LobbyScene');
  await player.advance(3000);
  expect(player.windows).toEqual([]);
  await player.open('JudgeScene');
  await player.waitFor('winGetJudgeRankCash', 1000);
});

test('a player who leaves the quiz gets no late offer of another game', async () => {
  const court = await atCourt({ ...at(16), switches: { active: '0' } });
  const { player, choose } = court;
  await playToItsEnd(court);
  // The offer waits for the ranking, which now takes 1.5 seconds. The player goes home before
  // that, and the 5 seconds in the lobby cover the late reply.
  player.services.answer('mkIndex.action', { delay: 1500 });
  await choose('winJudgeResult.btn_get');
  await choose('winGetCoin.btn_sure');
  await choose('judgescene.btn_home');
  await player.advance(5000);
  expect([player.sees('lobbyscene'), player.windows]).toEqual([true, []]);
});
