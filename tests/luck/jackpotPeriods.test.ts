/*
 * Plays the game's jackpot with a headless player against a simulated backend and checks what
 * happens as rounds end, replies fail and prizes are paid. The start helpers wait until the game
 * holds its first round; after that a test changes the backend's answers and moves the clock
 * forward. Listeners for events, reports and windows have to be attached before the clock moves,
 * because what they return fills up later. The game updates its round object in place, so a test
 * can keep one reference to it and wait for its phase or error to change.
 */
import { expect, test, vi } from 'vitest';
import { june } from '../../services/game/testBackend.ts';
import { overhearEvents, overhearReports, overhearWindows } from '../player/overhear.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { NONSENSE, REFUSAL, REPLY_MS, SILENCE, TIMEOUT_MS } from '../player/replies.ts';
import { MINUTE } from '../player/time.ts';
import { World } from '../player/World.ts';

const ROUND_REQUEST = 'millionCash.action';
const NEWS_LINES_REQUEST = 'millionMsg.action';
const PAYMENT_REQUEST = 'millionCashDraw.action';
/**
 * Worlds that begin 10 or 20 seconds before this moment see the round end soon after the start. It
 * is also the end time that startWithReply sends unless a test overrides it.
 */
const DRAW_TIME = june(11, 20);

const jackpotOf = ({ game }: HeadlessPlayer) => game.AllServerAwardActiveMgr.Inst;
/**
 * Rewards fall by one per place, so winners(2) gives 赢家1 with 100 and 赢家2 with 99. A different
 * name prefix lets a test tell a later list from an earlier one.
 */
const winners = (count: number, name = '赢家') =>
  Array.from({ length: count }, (_, index) => ({ name: `${name}${index + 1}`, rewardValue: 100 - index }));

/**
 * The player can be ready before the first jackpot reply has arrived, so this waits for the round
 * data as well. Callers may then read allSerAwardActiveData without a null check.
 */
async function startWithRound(options?: PlayOptions): Promise<HeadlessPlayer> {
  const player = await play(options);
  await player.waitFor(() => jackpotOf(player).allSerAwardActiveData);
  return player;
}

const startWithReply = (reply: object) =>
  startWithRound({
    // The reply is spread last, so a test's own fields win over the defaults. Even an explicit
    // undefined, as for ActiveEndTime in the test of an unknown end, replaces the default draw
    // time.
    before: run =>
      run.services.answer(ROUND_REQUEST, { reply: { error: 0, ActiveEndTime: DRAW_TIME, ...reply } }),
  });

/**
 * Returns the array at once, while it is still empty, and the listener keeps adding to it. One
 * broadcast adds one entry, which is itself a list of lines; that is why a test flattens the
 * result to get at the first line.
 */
function overhearNewsLines({ game }: HeadlessPlayer): (readonly string[])[] {
  const heard: (readonly string[])[] = [];
  game.EventMgr.Inst.AddListener(
    game.EventDef.Game_AllServerAwardBroadcast,
    lines => heard.push(lines),
    heard,
  );
  return heard;
}

test("when a jackpot round ends, the player's tickets are reported, and the next round shows the new winners", async () => {
  const player = await startWithRound({ world: new World(DRAW_TIME - 20_000) });
  const jackpot = jackpotOf(player);
  // The tickets are set after the start, so the round has to be requested again before the game
  // knows of them. The odd values 4 and 31 make them easy to recognise in the report expected
  // below.
  player.services.setPlayer(player.openid, { jackpot: { tickets: 4, videos: 31 } });
  jackpot.requestActiveData();
  await player.advance(REPLY_MS);
  const period = jackpot.allSerAwardActiveData!;
  // The game changes the period object itself when the next round comes. Without a deep copy, the
  // old phase and winners would change along with it and the comparisons below would compare the
  // object with itself.
  const before = structuredClone(period);
  // The game's own lottery end lies five minutes (300,000 ms) before the end time the backend
  // names.
  expect(before.getLotteryEndTime).toBe(DRAW_TIME - 300_000);
  const reports = overhearReports(player, 4802);
  const heard = overhearEvents(
    player,
    'UI_ALLSERVERAWARD_ENTER',
    'UI_ALLSERVERAWARD_LOTTERY',
    'UI_ALLSERVERAWARD_CHECK',
  );
  const lines = overhearNewsLines(player);

  await player.waitFor(() => period.phase === before.phase + 1);
  expect(reports().at(-1)).toBe('4802 4 31');
  // Earlier events may have been heard too, so only the last three are compared, in their exact
  // order.
  expect(heard.slice(-3)).toEqual([
    'UI_ALLSERVERAWARD_ENTER',
    'UI_ALLSERVERAWARD_LOTTERY',
    'UI_ALLSERVERAWARD_CHECK',
  ]);
  expect(period.lastAwardList).toHaveLength(before.lastAwardList.length);
  expect(period.lastAwardList).not.toEqual(before.lastAwardList);
  expect(lines.flat()[0]).toContain(period.lastAwardList[0][0].name);
  // The four tickets belonged to the old round: the count is back at zero, and the prize won with
  // them is still waiting to be claimed.
  expect(jackpot.allSerAwardPlayerData).toMatchObject({ currentTicketCount: 0, gotAward: false });
  expect(jackpot.allSerAwardPlayerData!.award).toBeGreaterThan(0);
  // With the jackpot's window closed, the stored phase stays at 1 although the round has moved on.
  // The test with an open window further down expects the new phase here.
  expect(player.stored.allServerAwardPhase).toBe(1);

  const left = period.countDown;
  // The countdown is in milliseconds but falls in whole seconds. The extra 100 ms let the third
  // tick happen without reaching a fourth, and a second timer left over from the old round would
  // show up as a fall of 6000.
  await player.advance(3100);
  expect(left - period.countDown).toBe(3000);
});

test.each([NONSENSE, SILENCE])(
  'if the backend $backend at the end of a jackpot round, the game keeps asking until the next round comes',
  async ({ order }) => {
    const player = await startWithRound({ world: new World(DRAW_TIME - 10_000) });
    const period = jackpotOf(player).allSerAwardActiveData!;
    const next = period.phase + 1;
    const reports = overhearReports(player, 4802);
    player.services.clearRequests();
    // The bad answer is given twice, so the third request gets the normal reply with the next
    // round. That makes the three requests counted below.
    player.services.answer(ROUND_REQUEST, order, 2);
    await player.waitFor(() => period.phase === next);
    const left = period.countDown;
    await player.advance(6100);
    expect(left - period.countDown).toBe(6000);
    expect(player.services.requests(ROUND_REQUEST)).toHaveLength(3);
    // Asking again must not report the tickets again: three requests still go with a single
    // report.
    expect(reports()).toHaveLength(1);
  },
);

test("if a jackpot round ends while the jackpot's window is open, the lobby button doesn't announce the end again", async () => {
  const player = await startWithRound({ world: new World(DRAW_TIME - 10_000) });
  const period = jackpotOf(player).allSerAwardActiveData!;
  const next = period.phase + 1;
  // Makes the game believe that a window is open, whichever one it asks about, without having to
  // open the jackpot's window.
  vi.spyOn(player.game.ViewMgr.Inst, 'isWindowShow').mockReturnValue(true);
  const heard = overhearEvents(player, 'UI_ALLSERVERAWARD_ENTER');
  await player.waitFor(() => period.phase === next);
  expect(heard).toEqual([]);
  expect(player.stored.allServerAwardPhase).toBe(next);
});

test('if a jackpot round has ended while the game was in the background, only the new winners are listed', async () => {
  // Round 5 has one winner in either list, and round 6 will bring one with another name. If the
  // game added the new list to the old one, there would be two winners.
  const player = await startWithReply({ ActiveNumber: 5, rankList: winners(1), luckyRankList: winners(1) });
  const jackpot = jackpotOf(player);
  const drawn = winners(1, '新赢家');
  const reply = {
    error: 0,
    ActiveNumber: 6,
    ActiveEndTime: june(12, 20),
    rankList: drawn,
    luckyRankList: drawn,
  };
  // The first answer has no limit on its uses, so it is lifted before the reply for the new round
  // takes its place.
  player.services.lift(ROUND_REQUEST);
  player.services.answer(ROUND_REQUEST, { reply });
  jackpot.requestActiveData();
  await player.advance(REPLY_MS);
  const pages = [[{ name: '新赢家1' }]];
  // toMatchObject ignores extra fields of an object but not extra items of an array, so a leftover
  // winner or page from round 5 would fail here.
  expect(jackpot.allSerAwardActiveData).toMatchObject({ lastAwardList: pages, luckyAwardList: pages });
});

test("if the jackpot hasn't started yet, the game asks the backend less and less often until the start", async () => {
  const player = await startWithReply({ error: 4008 });
  const period = jackpotOf(player).allSerAwardActiveData!;
  player.services.clearRequests();
  // Two requests in 3.3 seconds show that the game keeps asking while the backend answers 4008.
  await player.advance(3300);
  expect(player.services.requests(ROUND_REQUEST)).toHaveLength(2);
  expect(period.error).toBe(4008);

  // Once the answer is lifted, the backend describes a running round, and the error returns to 0.
  // Asking has to stop then, hence no request in another 3.3 seconds.
  player.services.lift(ROUND_REQUEST);
  await player.waitFor(() => period.error === 0);
  player.services.clearRequests();
  await player.advance(3300);
  expect(player.services.requests(ROUND_REQUEST)).toEqual([]);
});

test.each([
  { reply: {}, polls: 15 },
  { reply: { ActiveStartTime: june(12, 20) }, polls: 0 },
])(
  'while the end of a jackpot round is unknown, the game asks the backend for it at most $polls times in ten minutes',
  async ({ reply, polls }) => {
    const player = await startWithReply({ error: 4008, ActiveEndTime: undefined, ...reply });
    const reports = overhearReports(player, 4802);
    player.services.clearRequests();
    await player.advance(10 * MINUTE);
    expect(player.services.requests(ROUND_REQUEST).length).toBeLessThanOrEqual(polls);
    // A missing end time must not be taken for a round that is already over, which would send a
    // ticket report.
    expect(reports()).toEqual([]);
  },
);

test('the list of jackpot winners stays the same during a round, even if a later reply names other winners', async () => {
  const player = await startWithReply({ rankList: winners(13, '<b>[b]'), luckyRankList: winners(13) });
  const jackpot = jackpotOf(player);
  player.services.lift(ROUND_REQUEST);
  // This reply is for the same round but has just two winners. If the game took it over, the ranks
  // below would shrink to one page with 1 and 2.
  player.services.answer(ROUND_REQUEST, {
    reply: { error: 0, ActiveEndTime: DRAW_TIME, rankList: winners(2) },
  });
  jackpot.requestActiveData();
  await player.advance(REPLY_MS);
  const { lastAwardList, luckyAwardList } = jackpot.allSerAwardActiveData!;
  // Main winners are shown six to a page and lucky winners five to a page, so 13 of them split
  // into 6, 6, 1 and 5, 5, 3.
  expect(lastAwardList.map(page => page.map(winner => winner.rank))).toEqual([
    [1, 2, 3, 4, 5, 6],
    [7, 8, 9, 10, 11, 12],
    [13],
  ]);
  expect(luckyAwardList.map(page => page.length)).toEqual([5, 5, 3]);
  expect(jackpot.top3AwardBroadCastArr).toHaveLength(3);
  // The third winner has index 2 and so a reward of 100 - 2 = 98. The news line is markup itself,
  // so the opening brackets in a player's name are swapped for full-width ones; otherwise the name
  // could start a tag of its own.
  expect(jackpot.top3AwardBroadCastArr[2]).toBe(
    "恭喜<font color='#FF3300'>＜b>［b]3</font>，在<font color='#FF3300'>万元大奖</font>活动中，获得<font color='#FF3300'>98元</font>现金大奖",
  );
});

test("unusable values in the jackpot's replies are replaced by default values", async () => {
  const player = await startWithReply({
    ActiveNumber: 'x',
    TicketCount: '3',
    rankList: [null],
    luckyRankList: 5,
  });
  // The text '3' still counts as the number 3, while the missing prize fields fall back to award 0
  // and type 1.
  expect(jackpotOf(player).allSerAwardPlayerData).toMatchObject({ lotteryCount: 3, award: 0, type: 1 });
  // A phase that isn't a number becomes 1. A null winner keeps its place under the default name
  // 游客, but a list that isn't an array becomes empty.
  expect(jackpotOf(player).allSerAwardActiveData).toMatchObject({
    phase: 1,
    lastAwardList: [[{ rank: 1, name: '游客', award: 0 }]],
    luckyAwardList: [],
  });
});

test("the lobby's jackpot button is updated whether the first jackpot reply comes before the lobby opens or after", async () => {
  const early = await play({
    toLobby: false,
    // Holding back the login lets the jackpot's reply arrive first. No lobby is there to update
    // yet, so the flag has to stay set for the lobby to find when it opens.
    before: run => run.services.answer('vrkLogin.action', { delay: 1500 }),
  });
  await early.waitFor(() => jackpotOf(early).allSerAwardActiveData);
  expect(jackpotOf(early).needInitAllSerAwardEnterInLobby).toBe(true);

  const late = await play({ before: run => run.services.answer(ROUND_REQUEST, { delay: 1900 }) });
  const heard = overhearEvents(late, 'Game_AllServerAwardBroadcast', 'UI_ALLSERVERAWARD_ENTER_INIT');
  await late.waitFor(() => jackpotOf(late).allSerAwardActiveData);
  // Here the lobby is already open when the reply comes, so the button is told by an event and the
  // flag isn't needed.
  expect(heard).toEqual(['Game_AllServerAwardBroadcast', 'UI_ALLSERVERAWARD_ENTER_INIT']);
  expect(jackpotOf(late).needInitAllSerAwardEnterInLobby).toBe(false);
});

test.each([
  { action: 'campaign/userLogin.action', ...SILENCE },
  { action: ROUND_REQUEST, ...REFUSAL },
  { action: ROUND_REQUEST, ...NONSENSE },
  { action: ROUND_REQUEST, ...SILENCE },
])(
  "if the jackpot's server $backend when asked for $action, the game asks again until it gets a valid reply",
  async ({ action, order }) => {
    // Two failures and one success make three requests. Since the start waits for the round data,
    // a game that gave up after a failure would never get past this line.
    const player = await startWithRound({ before: run => run.services.answer(action, order, 2) });
    expect(player.services.requests(action)).toHaveLength(3);
  },
);

test.each([
  { ...REFUSAL, error: 7, calls: 1 },
  { ...NONSENSE, error: 0, calls: 0 },
  { backend: 'only says yes', order: { reply: { error: 0 } }, error: 0, calls: 0 },
  { ...SILENCE, error: 0, calls: 0 },
])(
  'if the backend $backend during a jackpot round, the round goes on unchanged',
  async ({ order, error, calls }) => {
    const player = await startWithRound();
    const { phase, totalAward } = jackpotOf(player).allSerAwardActiveData!;
    const done = vi.fn();
    player.services.answer(ROUND_REQUEST, order);
    jackpotOf(player).requestActiveData(done);
    // Waits for the whole timeout, so that the silent case has also come to its end before
    // anything is checked.
    await player.advance(TIMEOUT_MS);
    expect(jackpotOf(player).allSerAwardActiveData).toMatchObject({ phase, totalAward, error });
    expect(done).toHaveBeenCalledTimes(calls);
  },
);

test('if the news about jackpot winners is unreadable, the game gets the news with its next request', async () => {
  const player = await startWithRound();
  const lines = overhearNewsLines(player);
  player.services.answer(NEWS_LINES_REQUEST, 'nonsense', 1);
  // The game asks for news at intervals of five seconds. The unreadable answer is used up by the
  // first request, so nothing may have been broadcast by now.
  await player.advance(5000 + REPLY_MS);
  expect(lines).toEqual([]);
  player.services.answer(NEWS_LINES_REQUEST, { reply: { error: 0, msgList: ['一', null, '二'] } });
  await player.advance(5000);
  // The null in the list is dropped, and the two remaining lines arrive together in a single
  // broadcast.
  expect(lines).toEqual([['一', '二']]);
});

test.each([
  { prize: 'the prize', type: 1, money: 2, paid: 'jackpot prize', window: { value: 2 } },
  {
    prize: 'the extra red packet',
    type: 3,
    money: 0.3,
    paid: 'jackpot packet',
    window: { value: 0.3, type: 1 },
  },
])(
  "money from the jackpot goes to the player's wallet, not to their balance in the game: $prize",
  async ({ type, money, paid, window }) => {
    const player = await startWithRound();
    // The backend counts in cents and the game in yuan: 200 cents are the prize of 2, and 30 cents
    // the packet of 0.3.
    player.services.setPlayer(player.openid, { jackpot: { prizeCents: 200, packetCents: 30 } });
    const opened = overhearWindows(player);
    const reports = overhearReports(player, 4803);
    jackpotOf(player).requestGetAward(false, money, type);
    await player.advance(REPLY_MS);
    expect(player.services.player(player.openid)!.payouts).toMatchObject([{ reason: paid, yuan: money }]);
    // RedBag is the balance inside the game. It has to stay at 0, or the same money would be paid
    // twice.
    expect(player.stored).toMatchObject({ wanyuanCashList: [{ money }], currency: { RedBag: 0 } });
    expect(jackpotOf(player).allSerAwardPlayerData!.gotAward).toBe(true);
    expect(opened()).toContainEqual(window);
    expect(reports()).toEqual([`4803 ${money} ${type}`]);
  },
);

test.each([REFUSAL, NONSENSE, SILENCE])(
  "a jackpot prize isn't marked as paid if the backend $backend",
  async ({ order }) => {
    const player = await startWithRound();
    player.services.answer(PAYMENT_REQUEST, order);
    jackpotOf(player).requestGetAward(false, 2, 1);
    await player.advance(REPLY_MS);
    // One reply time later, a refusal or nonsense has already led to the failure message. With a
    // silent backend the request is still open, so no message may be there yet.
    expect(player.words.includes('提现失败')).toBe(order !== SILENCE.order);
    await player.advance(TIMEOUT_MS);
    expect(jackpotOf(player).allSerAwardPlayerData!.gotAward).toBe(false);
    expect(player.stored.wanyuanCashList).toEqual([]);
  },
);

test('the jackpot asks for a phone number only while it has none, and then shows the number partly hidden', async () => {
  const player = await startWithReply({ WorthyMoney: 0.12 });
  const jackpot = jackpotOf(player);
  const opened = overhearWindows(player);
  jackpot.openBindPhone(false);
  player.game.GameMgr.Inst.data.phoneNum = '13800001234';
  jackpot.openBindPhone(false);
  jackpot.openBindPhone(true);
  // Three calls open just two windows. The second call finds a number and wasn't told to show it,
  // so it opens nothing.
  expect(opened()).toEqual(['3', { phoneNum: '13800001234', red: 0.12 }]);
  // The method is handed to map without its object, so it has to work without `this`. It keeps the
  // first three and last four digits, and an empty or null number gives an empty text.
  expect(['13800001234', '', null].map(jackpot.setPhoneNumber)).toEqual(['138****1234', '', '']);
});
