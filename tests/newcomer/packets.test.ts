import { expect, test, vi } from 'vitest';
import { closeWindows, LEVEL_UP } from '../lobby/steps.ts';
import { OPENED_MS, wallet } from '../payout/steps.ts';
import { type PlayOptions, play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { countLate } from '../player/wording.ts';

const PAYMENT_REQUEST = 'levelUpFailDraw.action';

const withMainPacket = (packetCents: number, options: PlayOptions = {}) =>
  play({
    before: ({ services, device }) =>
      services.setPlayer(device.phone.user.openid, { cashOut: { packetCents } }),
    switches: { active: '0' },
    ...options,
  });

test.each([
  [15, false],
  [30, true],
])('the main red packet with %d cents says how much it holds: %s', async (cents, isNamed) => {
  const player = await withMainPacket(cents);
  await player.tap('lobbyscene.btn_cashcomp');
  expect(player.words.includes('已累计提现金额：0.3元')).toBe(isNamed);
});

test('a full main red packet is paid once, and its callback runs once', async () => {
  const player = await withMainPacket(30);
  const callback = vi.fn();
  await player.open('WinGetLevelUpRedBag', { value: 0.3, callback });
  await player.doubleTap('winGetLevelUpRedBag', OPENED_MS);
  expect(player.text('winGetLevelUpRedBagSuccess.t_number')).toBe('0.30元');
  await player.tap('winGetLevelUpRedBagSuccess.btn_GetCash');
  expect([wallet(player), player.windows, player.stored.levelUpCashList.length]).toEqual([
    [0.3],
    ['winGetCashSuccess'],
    1,
  ]);
  expect(callback).toHaveBeenCalledOnce();
});

test("a paid red packet in the lobby isn't offered again, although the backend still reports it as full", async () => {
  const player = await withMainPacket(30);
  countLate(player, PAYMENT_REQUEST);
  await player.open('WinGetLevelUpRedBag');
  await player.tap('winGetLevelUpRedBag', OPENED_MS);
  await closeWindows(player);
  for (const ms of [1000, 10_000]) {
    await player.advance(ms);
    await player.tap('lobbyscene.btn_cashcomp');
    expect(player.words).not.toContain('已累计提现金额：0.3元');
    await player.tap('winCashProgress.btn_close');
  }
});

const UNANSWERED_TOAST = '未收到提现结果，请留意微信零钱';

test.each([
  [{ error: 1 }, '提现失败'],
  ['nonsense', '提现失败'],
  ['nothing', UNANSWERED_TOAST],
] as const)(
  'if the payment of the main red packet is answered with %j, a message says so and the window closes',
  async (order, toast) => {
    const player = await withMainPacket(30);
    const callback = vi.fn();
    player.services.answer(PAYMENT_REQUEST, order);
    await player.open('WinGetLevelUpRedBag', { value: 0.3, callback });
    await player.tap('winGetLevelUpRedBag');
    await player.waitFor(() => player.words.includes(toast), OPENED_MS);
    expect([player.windows, player.stored.levelUpCashList, callback.mock.calls.length]).toEqual([[], [], 1]);
  },
);

test('if the main red packet is paid but the first replies about it are lost, it is listed as paid and not offered again', async () => {
  const player = await withMainPacket(30);
  player.services.answer(PAYMENT_REQUEST, 'lost', 1);
  player.services.answer('vrkGetPlayerShow2.action', 'lost', 1);
  await player.open('WinGetLevelUpRedBag');
  await player.tap('winGetLevelUpRedBag', OPENED_MS);
  await player.advance(5500);
  expect([player.windows, wallet(player), player.stored.levelUpCashList.length]).toEqual([[], [0.3], 1]);
  expect(player.game.GameMgr.Inst.cashServerMessage).toMatchObject({
    LevelFailReward: 0,
    LevelFailRewardState: 0,
  });
});

test('a level reward is paid once, and for a reward of a higher level the game explains how to level up', async () => {
  const player = await withMainPacket(0, { save: { level: 15 } });
  await player.tap('lobbyscene.btn_levelReward');
  expect(player.sees('winLevelReward.guide')).toBe(true);
  await player.tap('winLevelReward.levelRewardDescComp0.btn_get');
  await player.tap('winGetRedBag', 1500);
  await player.tap('winHasGetRedBag.btn_sure');
  await player.tap('winLevelReward.levelRewardDescComp0.btn_get');
  expect([player.words.includes('奖励已领取'), player.stored.currency.RedBag]).toEqual([true, 2.88]);
  await player.tap('winLevelReward.levelRewardDescComp1.btn_get');
  expect([player.words.includes('需达到30级'), player.windows.at(-1)]).toEqual([true, 'winHowToLevelUp']);
});

test('at the highest level, a player who pays for another level gets only a twentieth of the price back', async () => {
  const price = levelRow(50).gold_lv;
  const player = await withMainPacket(30, { save: { level: 49, currency: { Coin: price } } });
  await player.tap(LEVEL_UP);
  // The price has been paid by now, so the player must get the refund after the restart.
  await player.restart();
  await player.waitFor('winBuyFail');
  await player.advance(500);
  await player.tap('winBuyFail.btn_accept');
  expect(player.stored).toMatchObject({ level: 49, levelUp50FailCount: 1, currency: { Coin: price / 20 } });
  await player.tap('winGetRedBagByBuyFail', 1500);
  await player.doubleTap('winGetRedBagCashByBuyFail.btn_GetCash', 1000);
  expect([wallet(player), player.windows]).toEqual([[0.3], ['winGetCashSuccess']]);
  expect(player.services.player(player.openid).profile.level).toBe(49);
});

test.each([
  ['the backend replies after the window has closed', { delay: 1000 }, 'n76'],
  ["the backend's reply does not mention the packet", { error: 0 }, 'btn_accept'],
  ["the backend's reply is invalid", { status: 502 }, 'btn_accept'],
])(
  'a player who pays for a level beyond the highest is offered a red packet instead, even if %s',
  async (_, order, button) => {
    const player = await withMainPacket(30, { save: { level: 49, levelUp50FailCount: 1 } });
    player.services.answer('zubSyncData.action', order);
    await player.open('WinBuyFail');
    await player.tap(`winBuyFail.${button}`, 1200);
    expect(player.windows).toEqual(['winGetRedBagByBuyFail', 'winBindPhone']);
  },
);

test.each([
  [{ error: 1 }, '提现失败'],
  ['nothing', UNANSWERED_TOAST],
] as const)(
  "if the payment of the consolation packet is answered with %j, the packet isn't shown as paid",
  async (order, toast) => {
    const player = await withMainPacket(30);
    player.services.answer(PAYMENT_REQUEST, order);
    await player.open('WinGetRedBagCashByBuyFail', { value: 0.3 });
    await player.tap('winGetRedBagCashByBuyFail.btn_GetCash');
    await player.waitFor(() => player.words.includes(toast), 3000);
    expect([player.windows, player.stored.levelUpCashList]).toEqual([[], []]);
  },
);
