import { expect, test, vi } from 'vitest';
import { play } from '../player/play.ts';

const BIND_REQUEST = 'bindWX.action';
const LADDER_STEP = { id: 1, serverID: 11, money: 0.3, days: 2, video: 10, login: 3, doubleVideo: 20 };

const playWithLoginReply = (reply: object) =>
  play({ before: run => run.services.answer('vrkLogin.action', { reply: { error: 0, ...reply } }) });

test('the login reply sets the withdrawal counters, and counters that it lacks get default values', async () => {
  const player = await playWithLoginReply({
    UserLevel: 12,
    DiscipleNum: 3,
    NewCashOutVideoCount2: '7',
    CashOutCountNew: { 18: 1 },
    DoubleCashVideoCounts: null,
    RegisterUserCashIndex: 2,
  });
  const { cashServerMessage, data } = player.game.GameMgr.Inst;
  expect(cashServerMessage).toEqual(
    expect.objectContaining({
      UserLevel: 12,
      FriendCount: 3,
      NewCashOutVideoCount1: 0,
      NewCashOutVideoCount2: 7,
      CashOutCountNew: { 18: 1 },
      DoubleCashTimes: {},
      DoubleCashVideoCounts: {},
    }),
  );
  expect(data.newCashOutSecondDayIndex).toBe(2);
});

test('after the login, a reply from the backend can change a video count for withdrawals, but not reset it to 0', async () => {
  const { game } = await playWithLoginReply({ NewCashOutVideoCount2: 7, DiscipleNum: 1, RegisterType: 1 });
  game.GameMgr.Inst.updateCashServerMessage({
    NewCashOutVideoCount1: '4',
    NewCashOutVideoCount2: 0,
    IsSigned: 1,
    RegisterUseVideoLimit: 30,
    RegisterType: 2,
    CashOutCountNew: { 18: 1 },
    CashOutNormalLoginDayCounts: { 11: 9 },
    Data: [{}, {}],
  });
  const counters = game.GameMgr.Inst.cashServerMessage;
  expect(counters).toEqual(
    expect.objectContaining({
      NewCashOutVideoCount1: 4,
      NewCashOutVideoCount2: 7,
      IsSigned: 1,
      RegisterUserVideoCountLimit: 30,
      RegisterType: 1,
      CashOutCountNew: { 18: 1 },
      CashOutNormalLoginDayCounts: {},
      FriendCount: 2,
    }),
  );
  game.GameMgr.Inst.createCashServerMessage();
  expect(counters).toMatchObject({ IsSigned: 0, NewCashOutVideoCount1: 4, FriendCount: 1 });
});

test('each step of the withdrawal ladder shows what is still required, and is open once all conditions are met', async () => {
  const rules = (await play({ save: { currency: { RedBag: 0.6 } } })).game.GameMgr.Inst;
  const [noDays, noVideos] = ['登陆天数不足，无法提现', '观看视频次数不足，无法提现'];
  const cases = [
    { state: 0, tips: noDays, text: '额外登录2天(0/2)，\n观看视频10次(0/10)可立即提现' },
    { done: [2, 9], state: 0, tips: noVideos, text: '观看视频10次(9/10)可立即提现' },
    { done: [2, 10], state: 1, text: '观看视频10次(10/10)可立即提现' },
    { row: { days: 0, video: 0 }, state: 1, text: '可立即提现到微信' },
    { done: [2, 10], extra: [2, 20], state: 1, text: '额外登录3天(2/3)可双倍提现' },
    { done: [2, 10], extra: [3, 20], state: 2, text: '观看视频20次(20/20)可立即提现' },
    { row: { login: 0 }, done: [2, 10], extra: [], state: 1, text: '观看视频20次(0/20)可双倍提现' },
    { row: { login: 0, doubleVideo: 0 }, done: [2, 10], extra: [], state: 2, text: '可立即提现到微信' },
  ];
  for (const { row, done, extra, state, tips = '', text } of cases) {
    Object.assign(rules.cashServerMessage, {
      CashOutNormalLoginDayCounts: { 11: done?.[0] },
      CashOutNormalVideoCounts: { 11: done?.[1] },
      DoubleCashTimes: extra ? { 11: 1 } : {},
      DoubleCashLoginDayCounts: { 11: extra?.[0] },
      DoubleCashVideoCounts: { 11: extra?.[1] },
    });
    const config = { ...LADDER_STEP, ...row };
    expect(rules.checkCondition(config)).toEqual({ state, tips });
    expect(rules.newPlayerCashOutConditionDes({ config, state: 0 })).toBe(text);
  }
  rules.data.currency.RedBag = 0.5;
  expect(
    rules.newPlayerCashOutConditionDes({ config: { ...LADDER_STEP, login: 0, doubleVideo: 0 }, state: 0 }),
  ).toBe('再攒0.1元可立即提现');
});

test('steps of the withdrawal ladder that have been withdrawn move to its end', async () => {
  const rules = (await play({ save: { newPlayerCashOutList: [2] } })).game.GameMgr.Inst;
  const ids = () => rules.newPlayerCashOutDatas.map(step => step.config.id);
  expect(ids()).toEqual([1, 3, 4, 5, 6, 7, 2]);
  rules.setNewPlayerCashOutByID(1, 1);
  expect(ids()).toEqual([3, 4, 5, 6, 7, 1, 2]);
});

test("the withdrawal guide appears only before the first withdrawal, and a withdrawal marked as once-only can't be repeated", async () => {
  const rules = (await play({ save: { currency: { RedBag: 0.29 } } })).game.GameMgr.Inst;
  const answers = () => [rules.checkCashGuide(), rules.checkCanGot({ id: 1, isOnlyOne: 1 })];
  expect(answers()).toEqual([false, true]);
  rules.data.currency.RedBag = 0.3;
  expect(answers()).toEqual([true, true]);
  rules.data.cashlist = [1];
  expect(answers()).toEqual([false, false]);
  expect(rules.checkCanGot({ id: 1, isOnlyOne: 0 })).toBe(true);
});

test('a player who is logged in with the messenger can withdraw without further steps', async () => {
  const { game } = await playWithLoginReply({ isBind: false });
  const withdraw = vi.fn();
  game.GameMgr.Inst.cashOut(0.3, withdraw);
  expect(withdraw).toHaveBeenCalledExactlyOnceWith(0.3);
});

test.each([
  { binding: 'succeeds', order: { error: 0 }, isBound: true },
  { binding: 'was made earlier', order: { error: 40 }, isBound: true },
  { binding: 'is refused', order: { error: 7 }, toast: '绑定微信失败{"error":7}' },
  { binding: 'fails', order: { status: 500 }, toast: '微信绑定失败' },
  { binding: 'gets an unreadable reply', order: 'nonsense' as const },
  {
    binding: 'is cancelled by the player',
    order: { error: 0 },
    loginEnding: 'cancel' as const,
    toast: '微信登陆失败',
  },
])(
  'a visitor can withdraw only after binding a messenger account (here, the binding $binding)',
  async ({ order, loginEnding, isBound = false, toast }) => {
    const player = await playWithLoginReply({ isBind: false });
    player.game.GameDef.LOGINTYPE = 'tovik';
    player.run.device.storage.set('HAGGLE_TOURIST_HAGGLE_INVITE_DATA', '2');
    if (loginEnding) player.screen.loginEnding = loginEnding;
    player.services.answer(BIND_REQUEST, order);
    const withdraw = vi.fn();
    player.game.GameMgr.Inst.cashOut(0.3, withdraw);
    await player.advance(600);

    expect(withdraw.mock.calls).toEqual(isBound ? [[0.3]] : []);
    expect(player.game.GameMgr.Inst.serverdata.isBind).toBe(isBound);
    expect(player.words.filter(word => word.includes('失败'))).toEqual(
      toast ? [expect.stringContaining(toast)] : [],
    );
    expect(player.services.requests(BIND_REQUEST).map(request => request.params.extId)).toEqual(
      loginEnding ? [] : ['102'],
    );
  },
);
