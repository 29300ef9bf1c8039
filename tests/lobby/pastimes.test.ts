/*
 * Checks the lobby's small sources of income: free coins, shaking, the random red packet and the
 * rain of red packets. Each test puts the day's counters into the save, so that a limit is only a
 * few taps away, and then compares payments, messages and reports. Tests that use interceptScreens
 * see which windows the game asks for without having to close them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { overhearReports } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { levelRow } from '../player/steps.ts';
import { COINS, FREE_COINS, interceptScreens, tapFreeCoins } from './steps.ts';

const SHAKE_BUTTON = 'lobbyscene.btn_shake';
const RANDOM_PACKET_BUTTON = 'lobbyscene.btn_randomRedBag';
const RAIN_BUTTON = 'lobbyscene.moreGameComp.btn_redBagRain';
const COINS_FOR_EIGHT_TAPS = levelRow(1).gold_click;

afterEach(() => vi.restoreAllMocks());

test('every eighth tap on the free coins pays, and after seven payments the player must take a break', async () => {
  const player = await play({ save: { currency: { Coin: 0 }, dailyAirDropCount: 21 } });
  const opened = interceptScreens(player);
  const { EventDef, EventMgr } = player.game;
  await tapFreeCoins(player, 7);
  expect(player.text(COINS)).toBe('0');
  // With the seven taps above, this makes 56 taps, or seven payments of eight taps each.
  await tapFreeCoins(player, 1 + 6 * 8);
  expect(player.stored).toMatchObject({
    currency: { Coin: 7 * COINS_FOR_EIGHT_TAPS },
    dailyFreeMoneyColdCount: 1,
  });
  expect(opened()).toEqual([['WinWaitDouble', { time: 0, money: 7 * COINS_FOR_EIGHT_TAPS }]]);

  // The window is told how much of the break has passed, here about 10,000 ms with a tolerance of
  // 500. After the event for the doubled money, the same tap leads to the plain waiting window
  // instead.
  await player.advance(10_000);
  await player.tap(FREE_COINS);
  EventMgr.Inst.SendEvent(EventDef.GAME_GET_DOUBLE_FREEMONEY);
  await player.tap(FREE_COINS);
  expect(opened()).toEqual([
    ['WinWaitDouble', { time: expect.closeTo(10_000, -3), money: 7 * COINS_FOR_EIGHT_TAPS }],
    ['WinWait', undefined],
  ]);

  // Together with the 10 seconds above, at least 32 seconds have passed since the seventh payment,
  // and the break is over. The count goes on from seven to eight.
  await player.advance(22_000);
  await tapFreeCoins(player, 8);
  expect(player.stored).toMatchObject({
    currency: { Coin: 8 * COINS_FOR_EIGHT_TAPS },
    dailyFreeMoneyCount: 8,
  });
});

test('free coins are paid at most fifty times a day', async () => {
  const player = await play({ save: { currency: { Coin: 0 }, dailyFreeMoneyCount: 49 } });
  // Sixteen taps would be enough for two payments, but only the fiftieth of the day is still
  // allowed.
  await tapFreeCoins(player, 16);
  await player.advance(200);
  expect(player.stored.currency.Coin).toBe(COINS_FOR_EIGHT_TAPS);
  expect(player.words).toContain('今日免费次数已达上限');
});

// The counters hold the shakes before the tap, so today: 1 means that this is the second of the
// day. The first three rows have the same plan, 2. Only the third gets the red packet, so the two
// fixed rules for coins come before the plan.
test.each([
  [
    'coins at the second shake of the day',
    { today: 1, ever: 9, planned: 2, opens: ['WinGetCoinDoubleCommon'], report: '400 2' },
  ],
  [
    'coins at the third shake ever',
    { today: 2, ever: 2, planned: 2, opens: ['WinGetCoinDoubleCommon'], report: '400 2' },
  ],
  [
    "a red packet if the day's random plan says so",
    { today: 2, ever: 3, planned: 2, opens: ['WinGetRedBagShake'], report: '400 3' },
  ],
  [
    "only an ad if the day's random plan says so",
    { today: 2, ever: 3, planned: 0, opens: [], report: '400 1' },
  ],
  ['nothing after twenty shakes in a day', { today: 20, ever: 20, planned: 1, opens: [], report: '400 0' }],
])("a tap on the lobby's shake button brings %s", async (_, { today, ever, ...shake }) => {
  // All entries are equal, so the result doesn't depend on which one the game reads.
  const dailyShakeValue = Array(21).fill(shake.planned);
  const player = await play({ save: { dailyShakeCount: today, allShakeCount: ever, dailyShakeValue } });
  const [opened, reports] = [interceptScreens(player), overhearReports(player, 400)];
  await player.tap(SHAKE_BUTTON);
  expect(opened().map(([name]) => name)).toEqual(shake.opens);
  expect(reports()).toEqual([shake.report]);
  expect(player.stored.dailyShakeCount).toBe(Math.min(20, today + 1));
});

test('the random red packet gets ready after a while, stays ready after a restart, and starts over when it is taken', async () => {
  const player = await play({
    save: { level: 5, randomRedBagTimer_s: 115, dailyAirDropCount: 21, dailyCraneCount: 10 },
  });
  await player.tap(RANDOM_PACKET_BUTTON);
  expect(player.words).toContain('时间未到不能领取');
  // Page 1 of the button's state controller means that the packet is ready.
  await player.waitFor(() => player.page(RANDOM_PACKET_BUTTON, 'state') === 1, 67_000);
  await player.restart();
  expect(player.page(RANDOM_PACKET_BUTTON, 'state')).toBe(1);

  await player.tap(RANDOM_PACKET_BUTTON);
  await player.tap('winRandomRedBag.btn_getRedBag', VIDEO_OVER_MS);
  expect(player.text(RANDOM_PACKET_BUTTON)).toMatch(/随机红包 0[12]:\d\d/);
});

// The break between two rains lasts ten minutes. After 540,000 ms, or nine minutes, a little less
// than one minute is left, so the label begins with 00:5.
test.each([
  { played: 0, agoMs: 600_000, label: '今日免费3次', opens: ['RedBagRainScene'] },
  { played: 1, agoMs: 540_000, label: '冷却：00:5', toast: '下次免费时间还未开始' },
  { played: 3, agoMs: 0, label: '今日免费0次', toast: '今日红包雨次数已达上限' },
])(
  'after $played rains of red packets today, their button shows $label',
  async ({ played, agoMs, label, opens = [], toast }) => {
    const player = await play({ save: { dailyRedBagRainCount: played } });
    const { GameDataMgr, QJCommonMgr } = player.game;
    const opened = interceptScreens(player);
    // The time is set relative to the game's own clock, which the cooldown is measured against.
    GameDataMgr.Inst.setLastRedBagRainTime(QJCommonMgr.Inst.nowTime - agoMs);
    await player.tap('lobbyscene.btn_moreGame.moreGame', 1100);
    expect(player.text(RAIN_BUTTON)).toContain(label);
    // Even a double tap may open the scene only once, as the exact list at the end demands.
    await player.doubleTap(RAIN_BUTTON);
    if (toast) expect(player.words).toContain(toast);
    await player.advance(2 * VIDEO_OVER_MS);
    expect(opened().map(([name]) => name)).toEqual(opens);
  },
);
