import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { june } from '../../services/game/testBackend.ts';
import { NewCashOutState } from '../../src/game/def/NewCashOutState.ts';
import { overhearEvents, overhearReports } from '../player/overhear.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { NONSENSE, REFUSAL, REPLY_MS, SILENCE, TIMEOUT_MS } from '../player/replies.ts';
import { HOUR } from '../player/time.ts';

const PAYMENT_REQUEST = 'newPlayerDrawNew.action';
const COUNTERS_REQUEST = 'newPlayerDataLogin.action';
const ALL_DRAWS = 8;
const { First, Second, MainCashOut } = NewCashOutState;

const YESTERDAY = { account: { createTime: june(10, 9) } };

type Backend = Parameters<HeadlessPlayer['services']['setPlayer']>[1];

/** Starts the game with 1 yuan. `known` is what the backend knows about the player. */
async function newcomer(known: Backend, options: PlayOptions = {}) {
  const player = await play({
    save: { currency: { RedBag: 1 } },
    before: run => run.services.setPlayer(run.device.phone.user.openid, known),
    ...options,
  });
  player.game.GameMgr.Inst.createCashServerMessage();
  return {
    player,
    cashOut: player.game.NewCashOutMgr.Inst,
    counters: player.game.GameMgr.Inst.cashServerMessage,
  };
}

test.each([
  ['before 18:00', 'the same day', june(11, 9), june(11, 23, 59, 59)],
  ['after 18:00', 'the next day', june(10, 23, 59, 30), june(11, 23, 59, 59)],
])(
  'an account created %s can use its first-day withdrawals until 23:59:59 on %s',
  async (_made, _end, createTime, deadline) => {
    const { player, cashOut } = await newcomer({ account: { createTime } });
    const now = vi.spyOn(player.game.qj_common.servertime, 'now', 'get');
    now.mockReturnValue(deadline - 1);
    expect(cashOut.getNewCashOutState()).toBe(First);
    now.mockReturnValue(deadline);
    expect(cashOut.getNewCashOutState()).toBe(Second);
  },
);

test.each([
  { who: 'an old account', known: { profile: { isOld: true } }, money: '0.3元' },
  {
    who: 'a player for whom the newcomer offers are off',
    known: {},
    switches: { nextDayCash: '0' },
    money: '0.3元',
  },
  {
    who: 'a player after the last newcomer withdrawal',
    known: { ...YESTERDAY, newcomer: { drawIndex: ALL_DRAWS } },
    money: '0.5元',
  },
])(
  "$who is offered the regular withdrawals instead of the newcomers' ones, beginning with $money",
  async ({ known, switches, money }) => {
    const { cashOut } = await newcomer(known, { switches });
    expect(cashOut.getNewCashOutState()).toBe(MainCashOut);
    expect(cashOut.checkMainCashOut()?.money).toBe(money);
  },
);

test("after each withdrawal, the lobby's cash-out button shows the next sum, until all sums are withdrawn", async () => {
  const { player, cashOut } = await newcomer({ profile: { isOld: true } });
  const shownAfter = (...cashlist: number[]) => {
    player.game.GameMgr.Inst.data.cashlist = cashlist;
    return cashOut.checkMainCashOut()?.money;
  };
  expect([shownAfter(1, 3), shownAfter(1, 2, 3), shownAfter(1, 2, 3, 30, 31)]).toEqual([
    '0.5元',
    '2元',
    '1元',
  ]);
  expect(shownAfter(1, 2, 3, 30, 31, 29)).toBeUndefined();
});

test('a first-day withdrawal is taken off the balance, saved on the server, and replaced by the next offer', async () => {
  const { player, cashOut } = await newcomer({ newcomer: { videos: 2 } });
  const reports = overhearReports(player, 4203, 4205);
  const heard = overhearEvents(player, 'UI_NEWCASHOUT_UPDATE');
  const save = vi.spyOn(player.game.GameMgr.Inst, 'SaveData');
  cashOut.requestNewCashOut(1, 0.3);
  await player.advance(REPLY_MS);
  expect(player.stored).toMatchObject({ newCashOutList: [1], currency: { RedBag: 0.7, RedBaged: 0.3 } });
  expect(save).toHaveBeenCalledWith(true);
  expect(player.windows).toContain('winGetCashSuccess');
  expect(cashOut.getNewCashOutDataForFirstDay()?.id).toBe(2);
  expect(reports()).toEqual(['4203 1 0.3']);
  expect(heard).not.toHaveLength(0);
});

test('a second-day withdrawal also uses up the regular withdrawal of the same sum', async () => {
  const { player, cashOut, counters } = await newcomer({ ...YESTERDAY, newcomer: { videosSinceDraw: 10 } });
  const reports = overhearReports(player, 4203, 4205);
  expect(counters).toMatchObject({ RegisterUserCashCountDown: 0, RegisterUserSplitVideoCount: 10 });
  cashOut.requestNewCashOut(0, 0.3);
  await player.advance(REPLY_MS);
  expect(player.stored).toMatchObject({ cashlist: [1], newCashOutList: [], currency: { RedBag: 0.7 } });
  expect(reports()).toEqual(['4205 18.8 0.3']);
  expect(cashOut.getNewCashOutDataForSecondDay_Small()).toEqual({ money: 0.5, video: 10 });
  expect(counters.RegisterUserCashCountDown / HOUR).toBeCloseTo(4);
  expect(counters.RegisterUserSplitVideoCount).toBe(0);
});

test.each([
  [0, 0],
  [1, 0],
  [4, 19],
  [ALL_DRAWS, 7],
])(
  'five hours after a withdrawal, a player who has made %i second-day withdrawals waits %i more hours for the next',
  async (drawIndex, hours) => {
    const { counters } = await newcomer({ ...YESTERDAY, newcomer: { drawIndex, lastDrawTime: june(11, 5) } });
    expect(counters.RegisterUserCashCountDown / HOUR).toBeCloseTo(hours);
  },
);

test("a withdrawal doesn't undo a first-week task that the balance had already fulfilled", async () => {
  const { player, cashOut } = await newcomer({ newcomer: { videos: 2 } });
  cashOut.requestNewCashOut(1, 0.3);
  await player.advance(REPLY_MS);
  expect(player.stored.currency.RedBag).toBe(0.7);
  expect(player.game.NewPlayerWelfareMgr.Inst.checkRedPoint()).toBe(true);
});

test.each([
  { ...REFUSAL, toast: '提现失败' },
  { ...NONSENSE, toast: '未收到提现结果，请留意微信零钱' },
  { ...SILENCE, toast: '未收到提现结果，请留意微信零钱' },
])(
  'if the backend $backend, the player can request the withdrawal again after 30 s',
  async ({ order, toast }) => {
    const { player, cashOut } = await newcomer({ newcomer: { videos: 2 } });
    player.services.clearRequests();
    player.services.answer(PAYMENT_REQUEST, order, 1);
    cashOut.requestNewCashOut(1, 0.3);
    await player.waitFor(() => player.words.includes(toast), TIMEOUT_MS);
    await player.advance(REPLY_MS);
    expect(player.services.requests(COUNTERS_REQUEST)).toHaveLength(1);

    await player.advance(27_000);
    cashOut.requestNewCashOut(1, 0.3);
    await player.advance(REPLY_MS);
    expect(player.words).toContain('已向服务器发送提现请求，请稍等片刻');
    expect(player.stored).toMatchObject({ newCashOutList: [], currency: { RedBag: 1, RedBaged: 0 } });

    await player.advance(3000);
    cashOut.requestNewCashOut(1, 0.3);
    await player.advance(REPLY_MS);
    expect(player.stored.newCashOutList).toEqual([1]);
  },
);

test.each([
  {
    backend: 'sends only the number of videos',
    order: { reply: { error: 7, RegisterUserVideoCount: 0, RegisterType: null } },
    videos: 0,
    calls: 1,
  },
  { ...NONSENSE, videos: 6, calls: 0 },
  { ...SILENCE, videos: 6, calls: 0 },
])(
  "video and withdrawal counts that the backend doesn't send keep their old values (the backend $backend)",
  async ({ order, videos, calls }) => {
    const { player, cashOut, counters } = await newcomer({
      ...YESTERDAY,
      newcomer: { videos: 6, drawIndex: 2 },
    });
    const done = vi.fn();
    player.services.answer(COUNTERS_REQUEST, order);
    cashOut.requestNewPlayerCashOutDataLogin(done);
    await player.advance(TIMEOUT_MS);
    expect(counters).toMatchObject({ RegisterType: 1, RegisterUserVideoCount: videos });
    expect(player.game.GameMgr.Inst.serverdata.RegisterUserVideoCount).toBe(videos);
    expect(cashOut.getNewCashOutDataForSecondDay_Small()).toEqual({ money: 1, video: 10 });
    expect(done).toHaveBeenCalledTimes(calls);
  },
);

const READY_DRAW = { ...YESTERDAY, newcomer: { videosSinceDraw: 10 } };

test.each<[string, string, { id: number; known: Backend; order: Order; taps: number }]>([
  ['first', 'reply', { id: 1, known: { newcomer: { videos: 2 } }, order: 'lost', taps: 2 }],
  ['second', 'reply', { id: 0, known: READY_DRAW, order: 'lost', taps: 1 }],
  ['second', 'request', { id: 0, known: READY_DRAW, order: 'nothing', taps: 2 }],
])(
  'a %s-day withdrawal whose first %s is lost is paid exactly once',
  async (_day, _lost, { id, known, order, taps }) => {
    const { player, cashOut } = await newcomer(known);
    player.services.answer(PAYMENT_REQUEST, order, 1);
    for (let tap = 0; tap < taps; tap++) {
      cashOut.requestNewCashOut(id, 0.3);
      await player.advance(31_000);
    }
    expect(player.services.player(player.openid).payouts).toHaveLength(1);
    expect(player.stored.currency).toMatchObject({ RedBag: 0.7, RedBaged: 0.3 });
  },
);

test('when the wait for the next withdrawal ends, the lobby shows how many videos the withdrawal needs', async () => {
  const lastDrawTime = june(11, 6) + 5000;
  const { player } = await newcomer({
    ...YESTERDAY,
    newcomer: { drawIndex: 1, lastDrawTime, videosSinceDraw: 3 },
  });
  const entrance = () => player.text('lobbyscene.btn_newCashEnter');
  expect(entrance()).toContain('后开启下一笔');
  player.services.clearRequests();
  player.services.answer(COUNTERS_REQUEST, 'nothing', 2);
  await player.advance(8000);
  expect(entrance()).toBe('0.50元 再看7次视频立即提现');
  await player.advance(12_000);
  expect(player.services.requests(COUNTERS_REQUEST)).toHaveLength(3);
});
