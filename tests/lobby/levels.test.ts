/*
 * Plays the lobby with a headless player and checks what buying a level does to the save, the
 * texts and the windows. Every test starts its own game with play, often from a save whose coins
 * are derived from levelRow, so that the expected remainder is exact. It then acts, lets game time
 * pass and compares what is stored with what is shown. The waits matter, because several results
 * appear only after a delay and some tests check the state on both sides of it. Where chance
 * decides, Math.random is replaced just before the tap that uses it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { overhearReports } from '../player/overhear.ts';
import { play } from '../player/play.ts';
import { levelRow, sleepOverNight } from '../player/steps.ts';
import { reword } from '../player/wording.ts';
import { watchVideo } from '../videos/steps.ts';
import {
  BALANCE,
  BOWL,
  buyLevel,
  COINS,
  LEVEL_UP,
  openLevelPacket,
  PACKET,
  takeDoubleOffer,
} from './steps.ts';

const NO_COIN_OFFER = 'winGetCoinByNoCoinNew';

// Math.random outlives the game of a single test. Without this, a prepared number that was not
// used up could decide something in the next test.
afterEach(() => vi.restoreAllMocks());

test('buying a level takes the coins, shows the new level and pays a reward', async () => {
  // The price of reaching level 2 is in row 2, not in row 1. With 1000 coins on top of it, exactly
  // 1000 must remain after the purchase.
  const player = await play({
    save: { level: 1, currency: { Coin: levelRow(2).gold_lv + 1000, TimeCoin: 0 } },
  });
  await player.tap(LEVEL_UP);
  expect(player.stored).toMatchObject({ level: 2, currency: { Coin: 1000 } });
  expect(player.text('lobbyscene.btn_garage')).toBe('Lv.2');
  expect(player.text('lobbyscene.comp_role')).toBe('寻仙少年');
  expect(player.text('lobbyscene.myCoinComp')).toBe(`1000 升级需 ${levelRow(3).gold_lv}`);
  expect(player.text(`${LEVEL_UP}.txt_pb`)).toMatch(/^距离下次购买: \d% Lv3$/);
  // The button stays blocked until the reward has been confirmed, so a second purchase can't start
  // in between. It accepts taps again after takeDoubleOffer.
  expect(player.canTap(LEVEL_UP)).toBe(false);

  await player.waitFor('lobbyscene.car_Info.t_roleName');
  await player.advance(1000);
  expect(player.text('lobbyscene.car_Info')).toBe('修为提升 等级 2 境界 寻仙少年');
  await takeDoubleOffer(player, 'winGetCoinDouble');
  expect(player.windows).toEqual([]);
  expect(player.canTap(LEVEL_UP)).toBe(true);
  // The coin label gets 1800 ms to reach the new sum before it is compared. The sum is the 1000
  // coins left over plus the reward of level 2, the level just reached.
  await player.advance(1800);
  expect(player.text(COINS)).toBe(String(1000 + levelRow(2).gold_reward));
});

test('at the highest level, the level-up button takes the coins, but brings a consolation instead of a new level', async () => {
  // The purchase costs the price of row 50 although the level stays at 49, so 7 of the coins
  // remain. The same 7 must appear in the report.
  const player = await play({ save: { level: 49, currency: { Coin: levelRow(50).gold_lv + 7 } } });
  const reports = overhearReports(player, 103);
  await player.tap(LEVEL_UP);
  // The touch mask covers the lobby while the purchase runs. The checks below need the state after
  // it has gone.
  await player.waitFor(() => !player.sees('lobbyscene.touchmaskByUpCar'));
  expect(reports()).toEqual([`103 7 ${player.stored.redCarPb.toFixed(2)}`]);
  expect(player.stored).toMatchObject({ level: 49, currency: { Coin: 7 } });
  expect(player.windows).toEqual(['winBuyFail']);
  expect(player.sees('lobbyscene.car_Info')).toBe(false);
  expect(player.sees(PACKET)).toBe(false);
});

// Each row gives the random number, the windows right after the tap and the windows 800 ms later.
// The numbers 0.59 and 0.6 lie on either side of the border between an immediate and a delayed
// offer.
test.each([
  ['at once', 0.59, [NO_COIN_OFFER], [NO_COIN_OFFER]],
  ['a moment later', 0.6, [], [NO_COIN_OFFER]],
  ['not at all', 0.8, [], []],
])(
  "if the player can't afford the next level, an offer of coins opens %s (random number: %d)",
  async (_, draw, atOnce, later) => {
    const Coin = levelRow(2).gold_lv - 1;
    const player = await play({ save: { level: 1, currency: { Coin } } });
    // Only the next call of Math.random returns this number. It must be set after play, because
    // any random choice during the start would use it up.
    vi.spyOn(Math, 'random').mockReturnValueOnce(draw);
    await player.tap(LEVEL_UP);
    expect(player.windows).toEqual(atOnce);
    await player.advance(800);
    expect(player.windows).toEqual(later);
    expect(player.stored).toMatchObject({ level: 1, currency: { Coin } });
  },
);

test("if the backend keeps reporting a higher level than the game, the game doesn't ask for the level again after every red packet", async () => {
  const player = await play({ save: { level: 49 } });
  // The save stays at level 49 while each reply claims level 50, so the two sides never agree
  // during this test.
  reword(player, 'vrkGetPlayerShow2.action', reply => ({ ...reply, UserLevel: 50 }));
  const asked = [];
  for (let packets = 0; packets < 2; packets++) {
    player.services.clearRequests();
    player.game.GameDataMgr.Inst.AddRedBag(0.1);
    await player.advance(20_000);
    asked.push(player.services.requests('vrkGetPlayerShow2.action').length);
  }
  // Only the second packet is checked. A request after the first one is tolerated, but the lasting
  // difference in levels must not cause another.
  expect(asked[1]).toBe(0);
});

test("if the player goes from the lobby to the sect, a late offer of coins doesn't open there", async () => {
  const player = await play({ save: { level: 12, currency: { Coin: 0 } } });
  // With 0.6 the offer is a delayed one. The tap on the level button passes 0 as its wait, so the
  // player leaves before the offer is due, and the 1000 ms in the sect cover the 800 ms within
  // which it would open.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.6);
  await player.tap(LEVEL_UP, 0);
  await player.tap('lobbyscene.btn_sect', 1000);
  expect(player.classesShown).toEqual(['SectScene']);
});

test('after the player has declined the coin offer, the level button offers a video for coins until midnight', async () => {
  const player = await play({ save: { level: 6, currency: { Coin: 0 } } });
  // The number 0 lies below 0.59, so the offer opens at once and can be declined.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0);
  await player.tap(LEVEL_UP);
  await player.tap(`${NO_COIN_OFFER}.btn_close`);
  expect(player.text(LEVEL_UP)).toContain('领取仙玉');

  // Two taps in quick succession must start only one video. The counter of 1 and a single payment
  // of gold_video below prove it.
  await player.tap(LEVEL_UP, 0);
  await player.tap(LEVEL_UP);
  await player.advance(10_000);
  expect(player.windows).toEqual(['winGetCoin']);
  expect(player.stored).toMatchObject({
    coinNotEnoughVideoPerDay: 1,
    currency: { Coin: levelRow(6).gold_video },
  });

  expect(player.text(LEVEL_UP)).toContain('领取仙玉');
  await sleepOverNight(player);
  expect(player.text(LEVEL_UP)).not.toContain('领取仙玉');
});

test("a level's red packet can be opened, and the balance changes when the money has flown there", async () => {
  const player = await play({ save: { level: 2, LevelRedBagCache: [2] } });
  expect(player.text(PACKET)).toBe('点击领取');
  await openLevelPacket(player);
  const yuan = player.stored.currency.RedBag;
  expect(yuan).toBeGreaterThanOrEqual(0.12);
  // The money is in the save as soon as the packet is opened, but the label still shows the old
  // balance. It follows within 1400 ms.
  expect(player.text(BALANCE)).toBe('0元');
  await player.advance(1400);
  expect(player.text(BALANCE)).toBe(`${yuan}元`);

  // The save held one packet, so the button now names the next level. A tap then gives only a
  // message and opens no window.
  expect(player.text(PACKET)).toBe('3级可领取');
  await player.tap(PACKET);
  expect(player.words).toContain('未达到等级');
  expect(player.windows).toEqual([]);
});

test('a new player can buy several levels at once, and their red packets are enough for the first withdrawal', async () => {
  const player = await play();
  expect([player.text(COINS), player.text(BOWL)]).toEqual(['45000', `33800 / ${levelRow(1).gold_limit}`]);
  await player.tap(BOWL);
  await takeDoubleOffer(player, 'winGetCoinDoubleCommon');
  // Each round also collects the reward for the new level, so that reward can help to pay for the
  // next one. The loop ends when the coins no longer suffice.
  while (player.game.GameMgr.Inst.CanLevelUpByCoin()) await buyLevel(player);
  expect(player.stored.level).toBeGreaterThanOrEqual(4);

  // Opening a packet must remove its level from the cache, or this loop would not end.
  while (player.stored.LevelRedBagCache.length) await openLevelPacket(player);
  await player.advance(1400);
  expect(Number.parseFloat(player.text(BALANCE))).toBeGreaterThanOrEqual(0.64);
  expect(player.text('lobbyscene.btn_newCashEnter')).toBe('0.30元 再看2次视频立即提现');
});

test.each([
  { level: 4, full: false, opens: ['WinNewCashOutFirstDay'] },
  { level: 5, full: false, opens: ['WinGuideToCash'] },
  { level: 6, full: false, opens: ['WinCashProgress'] },
  { level: 8, full: false, opens: ['WinNewPlayerWelfare'] },
  { level: 10, full: false, opens: ['WinLevelReward'] },
  { level: 10, full: true, opens: ['WinGetLevelUpRedBag'] },
])(
  'when the player has received the coins for reaching level $level, this window opens by itself: $opens',
  async ({ level, full, opens }) => {
    const player = await play({
      save: { level: level - 1, currency: { Coin: levelRow(level).gold_lv } },
      switches: { active: '0', treasurebox: '0' },
    });
    await player.tap(LEVEL_UP);
    await player.tapWhenThere('winGetCoinDouble.btn_get');
    // These fields must be set before the coins are confirmed, because the confirmation leads to
    // the choice of the window. At level 10 they replace WinLevelReward with WinGetLevelUpRedBag.
    if (full)
      Object.assign(player.game.GameMgr.Inst.cashServerMessage, {
        LevelFailReward: 0.3,
        LevelFailRewardState: 1,
      });
    // After 1600 ms the lobby is still alone and its button blocked, and after 200 ms more the
    // window is there. It therefore opens between 1.6 and 1.8 seconds after the confirmation.
    await player.tap('winGetCoin.btn_sure', 1600);
    expect([player.classesShown, player.canTap(LEVEL_UP)]).toEqual([['LobbyScene'], false]);
    await player.advance(200);
    expect(player.classesShown).toEqual(['LobbyScene', ...opens]);
  },
);

test('the window about a newly unlocked feature opens only after the player has closed the other windows', async () => {
  const player = await play({
    save: { level: 7, currency: { Coin: levelRow(8).gold_lv } },
    switches: { treasurebox: '0' },
  });
  await player.tap(LEVEL_UP);
  await takeDoubleOffer(player, 'winGetCoinDouble');
  for (let presses = 0; presses < 2; presses++) player.run.shell!.pressBack();
  // The wait is longer than the 1.8 seconds after which the window would otherwise open, so the
  // exit window must really be holding it back.
  await player.advance(3000);
  expect(player.windows).toEqual(['winExitGame']);
  player.closeWindows();
  await player.waitFor('winNewPlayerWelfare');
});

// A new player goes from level 1 to 2 here. With a minimum of 3 the network must stay filtered,
// with a minimum of 2 the filter must be removed, and with usehyad:0 the level doesn't matter.
test.each([
  { setting: 'allowed from level 3', gamefuncopen: 'usehyad:1,usehyadlv:3', change: 'addFilter' },
  { setting: 'allowed from level 2', gamefuncopen: 'usehyad:1,usehyadlv:2', change: 'removeFilter' },
  { setting: 'never allowed', gamefuncopen: 'usehyad:0', change: 'addFilter' },
] as const)(
  "reaching level 2 enables an ad network only if the server's settings allow the network at that level ($setting)",
  async ({ gamefuncopen, change }) => {
    const player = await play({ switches: { gamefuncopen } });
    // The spy starts after the game has loaded, so filter changes during the start don't count.
    const changed = vi.spyOn(player.game.qj_common.rule_rewardad, change);
    await player.tap(LEVEL_UP);
    expect(changed).toHaveBeenCalledWith('hyad');
  },
);

test.each([0, 6000])(
  "the first video never comes from an ad network that the server's settings disable (settings arrive after %i ms)",
  async delay => {
    // The disabled network comes first in the list, so a game that simply took the first entry
    // would show the wrong video.
    const rewardads = [
      { code: 'off', channel: 'hyad' },
      { code: 'on', channel: 'csj' },
    ];
    const player = await play({
      switches: { gamefuncopen: 'usehyad:0', rewardads: JSON.stringify(rewardads) },
      before: ({ services }) => services.answer('getIp.action', { delay }),
    });
    await player.advance(delay);
    await watchVideo(player);
    const shown = player.run.calls.filter(({ name }) => name === 'qj_jsbridge_showrewardvideo');
    // Comparing the whole list also proves that exactly one video was requested.
    expect(shown.map(({ text }) => JSON.parse(text).id)).toEqual(['on']);
  },
);

test('if the level button offers a video for coins, tapping the button plays only one click sound', async () => {
  const player = await play({ save: { level: 6, currency: { Coin: 0 } } });
  const { EventDef, EventMgr, GameMgr, QJCommonMgr } = player.game;
  // Setting the flag and sending the event brings the button into its video state directly,
  // without opening and declining an offer first.
  GameMgr.Inst.data.dailyIsShowNoCionWin = false;
  EventMgr.Inst.SendEvent(EventDef.GAME_DAILY_IS_SHOW_NOCOIN_WIN);
  const click = vi.spyOn(QJCommonMgr.Inst, 'playButton');
  await player.tap(LEVEL_UP, 0);
  expect(click).toHaveBeenCalledTimes(1);
  await player.waitFor('winGetCoin');
  expect(GameMgr.Inst.data.coinNotEnoughVideoPerDay).toBe(1);
});
