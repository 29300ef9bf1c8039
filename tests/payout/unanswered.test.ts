// Exactly the sum that reaches the wallet must leave the balance, even if a reply is lost.
import { expect, test } from 'vitest';
import { atCenter, CASH } from '../cashOut/steps.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { DAY, HOUR, MINUTE } from '../player/time.ts';
import { holdUp, OPENED_MS, pickPacket, wallet } from './steps.ts';

interface Payout {
  action: string;
  /** Starts the game with 5 yuan, and leads the player to the last tap before the payout. */
  ready(): Promise<HeadlessPlayer>;
  button: string;
  isPaidBy(record: HeadlessPlayer['stored'], player: HeadlessPlayer): boolean;
  /** Id of the analytics report about this payout. */
  reportId: number;
  /** If true, the game repeats a lost request after the restart. */
  isRepeated?: boolean;
  /** If true, the payout isn't taken off the balance. */
  isOutsideBalance?: boolean;
  /** If true, the test restarts the game on the same day. On the next day, the backend would report another jackpot round. */
  isOfToday?: boolean;
}

const save = { level: 10, currency: { RedBag: 5 } };
const newcomer = { videos: 10, videosSinceDraw: 10 };
const FRIEND = 'oSecondTestFriend00000000002';
const NEWCOMER_REQUEST = 'newPlayerDrawNew.action';
const TIER_REQUEST = 'redMoneyDrawNew.action';

async function atNewcomersDay(awayMs: number): Promise<HeadlessPlayer> {
  const player = await play({ save, switches: { active: '0' } });
  player.services.setPlayer(player.openid, { newcomer });
  await player.restart({ awayMs });
  return player;
}

const PAYOUTS: Record<string, Payout> = {
  'a first-day withdrawal': {
    action: NEWCOMER_REQUEST,
    async ready() {
      const player = await atNewcomersDay(0);
      await player.tap('lobbyscene.btn_newCashEnter', 800);
      return player;
    },
    button: 'newCashMainOne.first_list.0.btn_cashout',
    isPaidBy: record => record.newCashOutList.includes(1),
    reportId: 4203,
  },
  'a second-day withdrawal': {
    action: NEWCOMER_REQUEST,
    async ready() {
      const player = await atNewcomersDay(DAY);
      await player.tap('lobbyscene.btn_newCashEnter', 800);
      return player;
    },
    button: 'newCashMainTwo.cash_list.0.btn_cashout',
    isPaidBy: record => record.newCashOutSecondDayIndex === 1,
    reportId: 4205,
  },
  'a regular withdrawal': {
    action: TIER_REQUEST,
    async ready() {
      const player = await atCenter({ profile: { loginDays: 3 }, cashOut: { videos: { 1: 1 } } });
      await player.tap(CASH);
      await pickPacket(player);
      return player;
    },
    button: 'winCashLottery.btn_cash',
    isPaidBy: record => record.cashlist?.includes(1) ?? false,
    reportId: 3300,
  },
  'a small withdrawal of the ladder': {
    action: TIER_REQUEST,
    async ready() {
      const cashOut = { ladderDays: { 11: 1 }, videos: { 11: 30 } };
      const player = await atCenter({ profile: { loginDays: 20 }, cashOut });
      await player.tap('wincash.btn_newPlayer');
      return player;
    },
    button: 'winNewPlayerCashOut.itemList.0.btn_cashOut',
    isPaidBy: record => record.newPlayerCashOutList.includes(1),
    reportId: 4101,
  },
  'the first-week withdrawal': {
    action: 'missionDraw.action',
    async ready() {
      const player = await atNewcomersDay(6 * DAY);
      player.game.NewPlayerWelfareMgr.Inst.welfareData!.progress = 100;
      await player.tap('lobbyscene.btn_newPlayerWelfare');
      return player;
    },
    button: 'winNewPlayerWelfare.btn_welfare',
    isPaidBy: record => record.newPlayerWelfareCashOut === 1,
    reportId: 4902,
    isRepeated: true,
    isOutsideBalance: true,
  },
  'the main red packet': {
    action: 'levelUpFailDraw.action',
    async ready() {
      const player = await play({ save, switches: { active: '0' } });
      player.services.setPlayer(player.openid, { cashOut: { packetCents: 30 } });
      await player.restart();
      await player.open('WinGetLevelUpRedBag');
      return player;
    },
    button: 'winGetLevelUpRedBag',
    isPaidBy: record => record.levelUpCashList.length === 1,
    reportId: 109,
    isOutsideBalance: true,
  },
  "the jackpot's prize": {
    action: 'millionCashDraw.action',
    ready: () => atJackpot({ prizeCents: 150 }),
    button: 'winGetAllServerAwardRedBag',
    isPaidBy: record => record.wanyuanCashList.length === 1,
    reportId: 4803,
    isOutsideBalance: true,
    isOfToday: true,
  },
  "the jackpot's red packet": {
    action: 'millionCashDraw.action',
    ready: () => atJackpot({ packetCents: 30 }),
    button: 'winGetExtraRedBag',
    isPaidBy: record => record.wanyuanCashList.length === 1,
    reportId: 4904,
    isOutsideBalance: true,
  },
  "the sect's red packet": {
    action: 'sectDraw.action',
    async ready() {
      const player = await play({ save: { ...save, level: 11, sect_belong: 1 }, switches: { active: '0' } });
      const { extraPacket } = player.game.SectMgr.Inst;
      player.services.setPlayer(player.openid, { sect: { packetCents: 30 } });
      extraPacket.refresh(() => extraPacket.offer(false));
      await player.waitFor('winGetExtraRedBag');
      return player;
    },
    button: 'winGetExtraRedBag',
    isPaidBy: record => record.sectCashList.length === 1,
    reportId: 4515,
    isOutsideBalance: true,
  },
  "a friend's red packet": {
    action: 'redBagDraw.action',
    async ready() {
      const player = await play({ save, switches: { active: '0' } });
      player.services.setPlayer(FRIEND, { profile: { master: player.openid, level: 12 } });
      await player.open('WinFriendRedBag');
      player.services.setPlayer(player.openid, { friendPackets: { drawn: { [FRIEND]: [8] } } });
      await player.open('WinFriendRedBag');
      return player;
    },
    button: 'winfriendredbag.group_0.list.0.btn_get',
    isPaidBy: record => record.friendcashlog?.length === 1,
    reportId: 706,
    isOutsideBalance: true,
  },
  "the blessings' prize": {
    action: 'vrkActiveRankDraw.action',
    async ready() {
      const player = await play({ save });
      player.services.setPlayer(player.openid, { blessings: { lastGods: 40 } });
      await player.restart();
      await player.waitFor(() => player.game.GameMgr.Inst.data.lastActiveReward);
      await player.open('WinFiveBlessCar');
      return player;
    },
    button: 'winGetRankRedBag',
    isPaidBy: record => record.lastActiveGet,
    reportId: 3404,
    isRepeated: true,
    isOutsideBalance: true,
  },
  'the cash of a bargain': {
    action: 'vrkBarginDraw.action',
    async ready() {
      const player = await play({ save, switches: { active: '0' } });
      const startTime = player.run.world.now();
      player.services.setPlayer(player.openid, { bargains: { goals: { 1: { startTime, cents: 1000 } } } });
      await player.open('WinHaggle');
      await player.tap('winHaggle.money_0.n1', 500);
      return player;
    },
    button: 'winHaggle.info.btn_cashout',
    isPaidBy: (_, player) => player.reports(3707).length === 1,
    reportId: 3707,
    isOutsideBalance: true,
  },
};

async function atJackpot(jackpot: object): Promise<HeadlessPlayer> {
  const player = await play({ save: { ...save, phoneNum: '13812345678' }, switches: { active: '0' } });
  player.services.setPlayer(player.openid, { jackpot });
  await player.open('WinAllServerAwardActive');
  return player;
}

const CASES = Object.keys(PAYOUTS).flatMap(kind => [
  { kind, order: 'lost' as const, lost: 'reply' },
  { kind, order: 'nothing' as const, lost: 'request' },
]);

test.each(CASES)(
  'if the app ends during a payment, the game records the payment only if the wallet got the money: $kind (lost message: $lost)',
  async ({ kind, order }) => {
    const {
      action,
      ready,
      button,
      isPaidBy,
      reportId: report,
      isRepeated = false,
      isOutsideBalance,
      isOfToday,
    } = PAYOUTS[kind];
    const player = await ready();
    player.services.answer(action, order, 1);
    await player.tap(button, 0);
    await player.waitFor(() => player.services.requests(action).length);
    await player.advance(300);
    expect([isPaidBy(player.stored, player), player.stored.openDraws.length]).toEqual([false, 1]);

    await player.restart({ awayMs: isOfToday ? MINUTE : DAY });
    await player.advance(5000);
    const { currency, openDraws } = player.stored;
    const isPaid = order === 'lost' || isRepeated;
    expect([isPaidBy(player.stored, player), wallet(player).length, openDraws]).toEqual([
      isPaid,
      Number(isPaid),
      [],
    ]);
    expect(player.reports(report)).toHaveLength(Number(isPaid));
    expect(currency.RedBag).toBe(5 - (isPaid && !isOutsideBalance ? wallet(player)[0] : 0));
  },
);

test.each(
  ['a regular withdrawal', 'a small withdrawal of the ladder', 'a second-day withdrawal'].flatMap(kind =>
    [3000, 20_000].map(ms => ({ kind, ms })),
  ),
)(
  "a payment that takes the backend $ms ms isn't shown as failed, and is taken off the balance once: $kind",
  async ({ kind, ms }) => {
    const { action, ready, button, isPaidBy } = PAYOUTS[kind];
    const player = await ready();
    holdUp(player, action, ms);
    await player.tap(button, 2500);
    expect(player.words).toContain('未收到提现结果，请留意微信零钱');
    expect(player.words.join()).not.toContain('提现失败');
    await player.advance(MINUTE);
    const [yuan] = wallet(player);
    expect([isPaidBy(player.stored, player), wallet(player), player.stored.currency.RedBag]).toEqual([
      true,
      [yuan],
      5 - yuan,
    ]);
  },
);

test('a withdrawal that the backend pays only after a restart of the app is taken off the balance', async () => {
  const { action, ready, button } = PAYOUTS['a regular withdrawal'];
  const player = await ready();
  const { services } = player.run.world;
  const { handle } = services;
  let pay = () => {};
  services.handle = request => {
    if (!request.url?.includes(action)) return handle(request);
    pay = () => handle(request);
    return undefined;
  };
  await player.tap(button, 1000);
  services.handle = handle;
  await player.restart();
  await player.advance(5000);
  pay();
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.currency.RedBag]).toEqual([[0.3], 4.7]);
});

test.each([
  ['a second-day withdrawal', 'newPlayerDataLogin.action'],
  ['a regular withdrawal', 'vrkGetPlayerShow2.action'],
  ['the main red packet', 'vrkGetPlayerShow2.action'],
  ["a friend's red packet", 'vrkGetPlayerShow2.action'],
  ['the cash of a bargain', 'vrkBarginList.action'],
  ["the jackpot's prize", 'millionCash.action'],
])(
  "%s isn't shown as failed or paid while its reply is lost and the backend refuses to say whether it was paid",
  async (kind, counters) => {
    const { action, ready, button, isPaidBy } = PAYOUTS[kind];
    const player = await ready();
    player.services.answer(action, 'lost', 1);
    player.services.answer(counters, { error: 1 });
    await player.tap(button, 20_000);
    expect(player.words).not.toContain('提现失败，请重新尝试');
    expect([isPaidBy(player.stored, player), player.stored.openDraws.length]).toEqual([false, 1]);
    player.services.lift();
    await player.restart();
    await player.advance(5000);
    expect(isPaidBy(player.stored, player)).toBe(true);
  },
);

test("if the game can't find out whether a withdrawal was paid, a message tells the player to check their wallet", async () => {
  const { action, ready, button } = PAYOUTS['a second-day withdrawal'];
  const player = await ready();
  player.services.answer(action, 'lost', 1);
  player.services.answer('newPlayerDataLogin.action', 'nonsense');
  await player.tap(button, 2500);
  expect(player.words).toContain('未收到提现结果，请留意微信零钱');
});

test("a lost request for a blessings prize isn't repeated in the next period, when it would claim the new prize", async () => {
  const { action, ready, button } = PAYOUTS["the blessings' prize"];
  const player = await ready();
  player.services.answer(action, 'nothing', 1);
  await player.tap(button, 5000);
  const activityData = { activeRankKey: '1_3', startDataTime: 1, stopReportDataTime: 2, endDataTime: 3 };
  const reply = { error: 0, activityData, lastActiveKey: '1_2', lastActiveReward: 5 };
  player.services.answer('vrkGetActiveData.action', { reply });
  player.game.GameMgr.Inst.initActiveData();
  await player.advance(500);
  player.game.GameMgr.Inst.loginAgain();
  await player.advance(1000);
  expect([player.services.requests(action).length, player.stored.lastActiveGet]).toEqual([1, false]);
});

test("after a refused withdrawal, setting the clock back doesn't delay the next try", async () => {
  const { action, ready, button } = PAYOUTS['a second-day withdrawal'];
  const player = await ready();
  player.services.answer(action, { error: 1 }, 1);
  await player.tap(button, 1000);
  player.run.host.jumpWallTime(-HOUR);
  await player.tap(button, 1000);
  expect(wallet(player)).toEqual([0.3]);
});

test('if the main red packet is paid but the reply is lost, the payout list shows it, even if videos have begun to fill the next packet', async () => {
  const { action, ready, button, isPaidBy } = PAYOUTS['the main red packet'];
  const player = await ready();
  player.services.answer(action, 'lost', 1);
  await player.tap(button, 1500);
  player.services.setPlayer(player.openid, { cashOut: { packetCents: 4 } });
  await player.restart();
  await player.advance(1000);
  expect(isPaidBy(player.stored, player)).toBe(true);
});

test.each(['a regular withdrawal', 'a small withdrawal of the ladder'])(
  'if the player requests %s again after it was paid, the save record still lists the payment only once',
  async kind => {
    const { action, ready, button } = PAYOUTS[kind];
    const player = await ready();
    const { data } = player.game.GameMgr.Inst;
    data.newPlayerCashOutList = [2, 3, 4, 5, 6, 7];
    player.services.answer('vrkGetPlayerShow2.action', 'nothing');
    player.services.answer(action, 'lost', 1);
    await player.tap(button, 31_000);
    if (kind === 'a regular withdrawal') {
      await player.tap(CASH);
      await pickPacket(player);
    }
    await player.tap(button, 1000);
    const { cashlist = [], newPlayerCashOutList: steps } = player.stored;
    expect([cashlist.length, new Set(steps).size]).toEqual([1, steps.length]);
  },
);

test("if a paid withdrawal stays on the screen because no new data arrives, a second tap doesn't take it off the balance again", async () => {
  const player = await PAYOUTS['a second-day withdrawal'].ready();
  const { button } = PAYOUTS['a second-day withdrawal'];
  player.services.answer('newPlayerDataLogin.action', 'nothing');
  await player.tap(button, 1000);
  await player.tap('winGetCashSuccess.btn_sure', 31_000);
  await player.tap(button, 1000);
  player.services.lift('newPlayerDataLogin.action');
  await player.advance(7000);
  expect([wallet(player), player.stored.currency]).toMatchObject([[0.3], { RedBag: 4.7, RedBaged: 0.3 }]);
});

test("if a paid withdrawal stays on the screen during an outage, requesting it again doesn't take it off the balance twice", async () => {
  const { action, button, ready } = PAYOUTS['a second-day withdrawal'];
  const player = await ready();
  player.services.answer('newPlayerDataLogin.action', 'nothing');
  await player.tap(button, 1000);
  await player.tap('winGetCashSuccess.btn_sure', 2 * MINUTE);
  player.services.answer(action, 'nothing', 1);
  await player.tap(button, 3000);
  player.services.lift();
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.currency.RedBag]).toEqual([[0.3], 4.7]);
});

test("a first-day withdrawal that was paid can't be tapped again, even if the backend fails right after it", async () => {
  const { button, ready } = PAYOUTS['a first-day withdrawal'];
  const player = await ready();
  player.services.answer('newPlayerDataLogin.action', 'nothing');
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  await player.tap(button, 1000);
  await player.tap('winGetCashSuccess.btn_sure', 31_000);
  expect([wallet(player), player.canTap(button)]).toEqual([[0.3], false]);
});

test('a main red packet that was paid stays empty, even if the backend reports its old sum again and then fails', async () => {
  const { button, ready } = PAYOUTS['the main red packet'];
  const player = await ready();
  await player.advance(5000);
  player.services.setManner({ countsLateMs: 4500 });
  await player.tap(button, OPENED_MS);
  player.services.answer('game', 'nothing');
  await player.advance(12_000);
  expect([wallet(player), player.game.MainRedMgr.Inst.getMainRedProgress]).toEqual([[0.3], 0]);
});

test.each([{ error: 2002 }, { error: 44 }, 'nonsense'] as const)(
  'if a withdrawal is paid but the reply is lost, it is taken off the balance even if the next request is answered with %j',
  async order => {
    const { action, button, ready, isPaidBy } = PAYOUTS['a second-day withdrawal'];
    const player = await ready();
    player.services.answer('newPlayerDataLogin.action', 'nothing');
    player.services.answer(action, 'lost', 1);
    player.services.answer(action, order, 1);
    await player.tap(button, 31_000);
    await player.tap(button, 7000);
    player.services.lift();
    await player.advance(MINUTE);
    expect([wallet(player), player.stored.currency.RedBag, isPaidBy(player.stored, player)]).toEqual([
      [0.3],
      4.7,
      true,
    ]);
  },
);

test.each([
  ['a regular withdrawal', 44],
  ['a first-day withdrawal', 44],
  ['the first-week withdrawal', 2009],
])("%s isn't recorded as paid if its first request is refused with the error %d", async (kind, error) => {
  const { action, button, ready } = PAYOUTS[kind];
  const player = await ready();
  player.services.answer(action, { error }, 1);
  await player.tap(button, 1000);
  const { currency, newCashOutList, newPlayerWelfareCashOut } = player.stored;
  expect(currency).toMatchObject({ RedBag: 5, RedBaged: 0 });
  expect([newCashOutList, newPlayerWelfareCashOut]).toEqual([[], 0]);
});

test('two rewards for invited friends are both listed as paid, even if the reply to the first payment was lost', async () => {
  const { action, ready } = PAYOUTS["a friend's red packet"];
  const player = await ready();
  const other = 'oThirdTestFriend000000000003';
  player.services.setPlayer(other, { profile: { master: player.openid, level: 12 } });
  player.services.setPlayer(player.openid, { friendPackets: { drawn: { [other]: [8] } } });
  await player.open('WinFriendRedBag');
  player.services.answer(action, 'lost', 1);
  player.services.answer('vrkGetPlayerShow2.action', 'nothing');
  for (const slot of [0, 1]) await player.tap(`winfriendredbag.group_0.list.${slot}.btn_get`, 5000);
  player.services.lift();
  await player.advance(MINUTE);
  expect([wallet(player), player.stored.friendcashlog?.length]).toEqual([[0.3, 0.3], 2]);
});

test('if the game checks twice at the same time whether a payout was made, it still records the payout once', async () => {
  const { action, button, ready } = PAYOUTS['a regular withdrawal'];
  const player = await ready();
  player.services.answer(action, 'lost', 1);
  player.services.answer('vrkGetPlayerShow2.action', { delay: 1500 });
  await player.tap(button, 2300);
  await player.open('WinSetting');
  await player.advance(5000);
  expect(player.stored.currency).toMatchObject({ RedBag: 4.7, RedBaged: 0.3 });
});

test('a lost payment request for the first-week withdrawal is repeated at the next login, and the money is paid once', async () => {
  const { action, button, ready } = PAYOUTS['the first-week withdrawal'];
  const player = await ready();
  player.services.answer(action, 'nothing', 1);
  await player.tap(button, MINUTE);
  expect(player.services.requests(action)).toHaveLength(1);
  player.game.GameMgr.Inst.loginAgain();
  await player.advance(1000);
  expect([player.services.requests(action).length, wallet(player)]).toEqual([2, [5]]);
});

test("a login doesn't repeat a payout request that still waits for its reply", async () => {
  const { action, button, ready } = PAYOUTS['the first-week withdrawal'];
  const player = await ready();
  player.services.answer(action, { delay: 1500 }, 1);
  await player.tap(button, 0);
  player.game.GameMgr.Inst.loginAgain();
  await player.advance(5000);
  expect([player.services.requests(action).length, wallet(player)]).toEqual([1, [5]]);
});

test.each(['nonsense', 'nothing'] as const)(
  "a failed withdrawal isn't recorded as paid when the player then receives another payout (first reply: %s)",
  async order => {
    const player = await atCenter({ cashOut: { signIns: 1, packetCents: 30 } });
    await player.tap(CASH);
    await pickPacket(player);
    player.services.answer(TIER_REQUEST, order, 1);
    player.services.answer('vrkGetPlayerShow2.action', 'nothing', 1);
    await player.tap('winCashLottery.btn_cash', 10_000);
    player.closeWindows();
    await player.open('WinGetLevelUpRedBag');
    await player.tap('winGetLevelUpRedBag', OPENED_MS);
    await player.restart();
    await player.advance(1000);
    expect([wallet(player), player.stored.currency]).toMatchObject([[0.3], { RedBag: 5, RedBaged: 0 }]);
  },
);
