/*
 * Follows coins from an offer to the player's account. An offer window pays nothing by itself:
 * taking it, plainly or with a video, leads to the coin dialog, which credits the amount when it
 * appears and runs the callback when it is confirmed. The scenarios script the outcome of the
 * rewarded video and then compare the gained coins, the reports for the statistics and the
 * windows. Coins are measured as a gain since the start, so amounts of several offers in one
 * scenario add up.
 */
import { describe, expect, test, vi } from 'vitest';
import { atLobby, BOWL, SHAKE, VIDEO_OVER_MS, WORK } from '../player/atLobby.ts';
import { overhearReports } from '../player/overhear.ts';

const PLAIN_BUTTON = 'winGetCoinDouble.btn_get';
const VIDEO_BUTTON = 'winGetCoinDouble.btn_doubleGet';
/**
 * Reports with this id carry a step: '0' comes first, then '1' for a video that paid, '2' for a
 * skipped one or '3' if there was none.
 */
const LEVEL_VIDEO_REPORT_ID = 101;
const SECT_PACKET = 3;

describe('the coin dialog', () => {
  test('coins are credited when their window shows them, and its callback runs when the player confirms', async () => {
    const { player, open, coinsGained } = await atLobby();
    // Returns the open windows at the moment of the call, so the empty list expected below proves
    // that the dialog had closed before its callback ran.
    const callBack = vi.fn(() => player.windows);
    await open('WinGetCoin', { value: 1234.75, callBack });
    // The display drops the fraction, while the account gets the full 1234.75.
    expect(player.text('winGetCoin.t_count')).toBe('1234');
    expect(coinsGained()).toBe(1234.75);
    expect(callBack).not.toHaveBeenCalled();
    await player.tap('winGetCoin.btn_sure');
    expect(callBack).toHaveReturnedWith([]);
    expect(coinsGained()).toBe(1234.75);
  });

  test('two coin rewards are shown one after the other, each credited when it is shown, with one callback each', async () => {
    const { player, open, coinsGained } = await atLobby();
    const [first, second] = [vi.fn(), vi.fn()];
    await open('WinGetCoin', { value: 100, callBack: first, decWords: '套中了' });
    expect(player.text('winGetCoin.t_decwords')).toBe('套中了');
    await open('WinGetCoin', { value: 20, callBack: second });
    const standing = () => [coinsGained(), first.mock.calls.length, second.mock.calls.length];
    // The second reward waits behind the first: its 20 coins are neither shown nor credited yet.
    expect([player.text('winGetCoin.t_decwords'), ...standing()]).toEqual(['套中了', 100, 0, 0]);
    await player.tap('winGetCoin.btn_sure');
    // The second record has no words of its own, so the default text must replace those of the
    // first reward.
    expect(player.text('winGetCoin.t_decwords')).toContain('仙玉');
    expect(standing()).toEqual([120, 1, 0]);
    // A double tap on the last dialog must not run its callback twice.
    await player.doubleTap('winGetCoin.btn_sure');
    expect([player.windows, ...standing()]).toEqual([[], 120, 1, 1]);
  });

  // The last column is the level, which is 3 if left out. At level 49 the hint is missing even
  // though the switch is on.
  test.each([
    ['not if such hints are switched off', null, { isClickAd: true }, undefined],
    ['for plain coins', '1,0,0', {}, '可获得双倍奖励'],
    ['for doubled coins', '1,0,0', { isDouble: true }, '可获得四倍奖励'],
    ['after the tap', '1,0,0', { isDouble: true, isClickAd: true }, '获得了四倍奖励'],
    ['not at level 49', '1,0,0', { isClickAd: true }, undefined, 49],
  ])(
    'the window of won coins says how much the player gets for tapping an ad (%s)',
    async (_, guide_video, flags, line, level = 3) => {
      const { player, open } = await atLobby({ switches: { guide_video }, save: { level } });
      await open('WinGetCoin', { value: 1, ...flags });
      // Without a match the result is undefined, which is what the rows without a hint expect. All
      // matches are joined, so a second hint in the same window would also fail.
      expect(
        player
          .text('winGetCoin')
          .match(/(可获得|获得了).倍奖励/g)
          ?.join(),
      ).toBe(line);
    },
  );
});

describe('an offer', () => {
  test('an offer of coins that is taken without a video pays the single amount', async () => {
    const { player, open, coinsGained, reports } = await atLobby();
    const callBack = vi.fn();
    await open('WinGetCoinDouble', { value: 1000, callBack });
    expect(coinsGained()).toBe(0);
    await player.tap(PLAIN_BUTTON);
    // Taking the plain amount counts as one declined video, and report 102 says '1' for it. With a
    // video it says '2'.
    expect([coinsGained(), player.stored.curForceVideoFuncCount, reports(102)]).toEqual([1000, 1, ['1']]);
    // The callback passes from the offer to the coin dialog and waits there for the confirmation.
    expect(callBack).not.toHaveBeenCalled();
    await player.tap('winGetCoin.btn_sure');
    expect(callBack).toHaveBeenCalledOnce();
  });

  // A watched video doubles 1000 to 2000, and a tap on the ad makes it 4000. Levels 48 and 49 are
  // the two sides of the limit from which the tap brings nothing more.
  test.each([
    ['watched', 30, 2000],
    ['tapped', 48, 4000],
    ['tapped', 49, 2000],
  ] as const)(
    'an offer of 1000 coins with the video outcome "%s" at level %i pays %i',
    async (outcome, level, coins) => {
      const { player, open, coinsGained, reports } = await atLobby({ save: { level } });
      player.screen.adOutcomes.rewarded = outcome;
      await open('WinGetCoinDouble', { value: 1000 });
      await player.tap(VIDEO_BUTTON, VIDEO_OVER_MS);
      expect(player.text('winGetCoin.t_count')).toBe(String(coins));
      expect([coinsGained(), reports(LEVEL_VIDEO_REPORT_ID), reports(102)]).toEqual([
        coins,
        ['0', '1'],
        ['2'],
      ]);
    },
  );

  test.each([
    ['skipped', '2'],
    ['none', '3'],
  ] as const)('an offer with the video outcome "%s" pays nothing and stays open', async (outcome, step) => {
    const { player, open, coinsGained, reports } = await atLobby();
    player.screen.adOutcomes.rewarded = outcome;
    await open('WinGetCoinDouble', { value: 1000 });
    await player.tap(VIDEO_BUTTON, VIDEO_OVER_MS);
    expect([coinsGained(), reports(LEVEL_VIDEO_REPORT_ID)]).toEqual([0, ['0', step]]);
    // The plain button still works after the failed video, which proves that the offer stayed open
    // and unlocked.
    await player.tap(PLAIN_BUTTON);
    expect(coinsGained()).toBe(1000);
  });

  test('an offer ignores taps on both of its buttons while its video loads', async () => {
    const { player, open, coinsGained, ads } = await atLobby();
    // With this outcome the video hangs until the scenario itself starts and finishes it.
    player.screen.adOutcomes.rewarded = 'waiting';
    await open('WinGetCoinDouble', { value: 1000 });
    // The first tap requests the video. The other two must neither pay the plain 1000 nor request
    // a second video.
    for (const button of [VIDEO_BUTTON, PLAIN_BUTTON, VIDEO_BUTTON]) await player.tap(button);
    expect([coinsGained(), ads('rewarded').length]).toEqual([0, 1]);
    ads('rewarded')[0].start();
    ads('rewarded')[0].finish();
    await player.advance(500);
    // Exactly 2 × 1000: a plain tap remembered from the loading time would have added to it.
    expect(coinsGained()).toBe(2000);
  });

  test("if a video doesn't start within a minute, the player can take the offer without a video", async () => {
    const { player, open, coinsGained, ads } = await atLobby();
    player.screen.adOutcomes.rewarded = 'silent';
    await open('WinGetCoinDouble', { value: 1000 });
    // The plain tap comes 59 seconds after the video was requested and is ignored. After 1100 ms
    // more the minute has passed, and the next tap is accepted.
    await player.tap(VIDEO_BUTTON, 59_000);
    await player.tap(PLAIN_BUTTON, 1100);
    expect(coinsGained()).toBe(0);
    await player.tap(PLAIN_BUTTON);
    await player.tap('winGetCoin.btn_sure');

    await open('WinGetCoinDouble', { value: 50 });
    // The video of the first offer ends while the second is open. It must not pay, neither for the
    // old offer nor for the new one.
    ads('rewarded')[0].finish();
    await player.advance(500);
    expect(coinsGained()).toBe(1000);
    await player.tap(PLAIN_BUTTON);
    expect(coinsGained()).toBe(1050);
  });

  test('if the daily limit of videos is reached, a tap on the video button of an offer only shows a message', async () => {
    // Allows one video a day, so the first offer uses up the limit.
    const { player, open, coinsGained, ads } = await atLobby({ switches: { video_times: '1' } });
    await open('WinGetCoinDouble', { value: 1000 });
    await player.tap(VIDEO_BUTTON, VIDEO_OVER_MS);
    await player.tap('winGetCoin.btn_sure');
    await open('WinGetCoinDouble', { value: 50 });
    await player.tap(VIDEO_BUTTON);
    expect(player.words).toContain('今日视频次数已用尽请明日再来');
    await player.tap(PLAIN_BUTTON);
    // 2 × 1000 from the only video plus the plain 50.
    expect([coinsGained(), ads('rewarded').length]).toEqual([2050, 1]);
  });

  test('after enough declined offers, the next offer starts its video by itself', async () => {
    // Yields '1,1;2,1;' and so on up to '8,1'. With these values a single declined offer is
    // enough.
    const everyTag = [1, 2, 3, 4, 5, 6, 7, 8].map(tag => `${tag},1`).join(';');
    const { player, open, coinsGained } = await atLobby({ switches: { forceVideoConfig: everyTag } });
    await open('WinGetCoinDouble', { value: 1 });
    await player.tap(PLAIN_BUTTON);
    await player.tap('winGetCoin.btn_sure');
    await open('WinGetCoinDouble', { value: 1000 });
    await player.advance(VIDEO_OVER_MS);
    // Nobody tapped the video button: 1 from the declined offer plus 2 × 1000 from the video that
    // started by itself.
    expect(coinsGained()).toBe(2001);
  });

  // The rows lie on the limits: 3 packets still allow a box and 4 don't, and level 5 is too low
  // even with none taken.
  test.each([
    ['opens', 6, 3, ['1']],
    ["doesn't open", 6, 4, []],
    ["doesn't open", 5, 0, []],
  ])(
    'a treasure box %s at level %i after %i red packets from boxes today (needed: level 6, fewer than 4 packets)',
    async (_, level, taken, expected) => {
      const { player, open, reports } = await atLobby({ save: { level } });
      // Sets the count directly instead of opening that many boxes first.
      player.game.GameDataMgr.Inst.setDailyGetBoxRedBagCount(taken);
      await open('WinGetCoinDouble', { value: 1 });
      await player.tap(PLAIN_BUTTON);
      await player.tap('winGetCoin.btn_sure');
      // Report 1900 serves as the sign that the box has opened.
      expect(reports(1900)).toEqual(expected);
    },
  );
});

describe('the common offer', () => {
  test.each([
    ['shaking the phone', 401, SHAKE],
    ['the bowl', 801, BOWL],
    ["the companions' work", 5516, WORK],
  ])('a video that doubles the coins from %s has its own id in the statistics: %i', async (_, id, from) => {
    const { player, open, coinsGained, reports } = await atLobby();
    const callBack = vi.fn();
    await open('WinGetCoinDoubleCommon', { value: 57.5, from, callBack });
    expect(player.text('winGetCoinDoubleCommon.t_count')).toBe('57');
    await player.tap('winGetCoinDoubleCommon.btn_doubleGet', VIDEO_OVER_MS);
    await player.tap('winGetCoin.btn_sure');
    // The window shows 57, but the video doubles the exact 57.5 to 115.
    expect([coinsGained(), reports(id), callBack.mock.calls.length]).toEqual([115, ['0', '1'], 1]);
  });

  // Each expected text is the report's id, followed by its value if it has one. An empty list
  // means that neither 402 nor 5511 was sent.
  test.each([
    ['shaking the phone', 'without', ['402 1'], SHAKE, 'btn_get'],
    ['shaking the phone', 'with', ['402 2'], SHAKE, 'btn_doubleGet'],
    ["the companions' work", 'without', ['5511'], WORK, 'btn_get'],
    ["the companions' work", 'with', [], WORK, 'btn_doubleGet'],
    ['the bowl', 'without', [], BOWL, 'btn_get'],
  ])(
    'if the player takes the coins from %s %s a video, the statistics get these reports: %j',
    async (_, _video, expected, from, button) => {
      const { player, open } = await atLobby();
      // Has to listen before the window opens, so that no report of the offer is missed.
      const reports = overhearReports(player, 402, 5511);
      await open('WinGetCoinDoubleCommon', { value: 1, from });
      await player.tap(`winGetCoinDoubleCommon.${button}`, VIDEO_OVER_MS);
      expect(reports()).toEqual(expected);
    },
  );

  test("if an offer of coins shows the sect's red packet, the offer's video also adds money to this packet", async () => {
    const { player, open, ads } = await atLobby();
    // The packet holds 0.15, which the window must show as 50%.
    player.services.answer('sectLevel.action', {
      reply: { error: 0, WorthyMoney: 0.15, WorthyDrawState: 0 },
    });
    await open('WinGetCoinDoubleCommon', { value: 1, from: WORK, showExtraRed: SECT_PACKET });
    expect(player.text('winGetCoinDoubleCommon.extraRed')).toMatch(/宗门红包.*50(\.0+)?%/);
    // While the packet takes its place in the window, no express ad may be requested.
    expect(ads('express')).toEqual([]);
    await player.tap('winGetCoinDoubleCommon.btn_doubleGet', VIDEO_OVER_MS);
    // Exactly one request may add the money, or the packet would grow twice for one video.
    expect(player.services.requests().filter(({ params }) => params.extId === '203')).toHaveLength(1);
    await player.tap('winAddExtraRedProgCommon.btn_sure');

    await player.tap('winGetCoin.btn_sure');
    // This offer doesn't ask for the packet, so nothing of the previous one may remain visible.
    await open('WinGetCoinDoubleCommon', { value: 1, from: SHAKE });
    expect(player.sees('winGetCoinDoubleCommon.extraRed')).toBe(false);
  });
});

describe('the offer for a player short of coins', () => {
  // The box starts ticked: no tap or two taps leave it ticked and the offer stays away for today,
  // one tap unticks it.
  test.each([
    [0, false],
    [1, true],
    [2, false],
  ])(
    'the coin offer can return today only if the player unticks "not again today" (taps: %i, can return: %s)',
    async (taps, comesAgain) => {
      const { player, open } = await atLobby();
      await open('WinGetCoinByNoCoinNew', { value: 500 });
      for (let tap = 0; tap < taps; tap++) await player.tap('winGetCoinByNoCoinNew.g_isShow');
      await player.tap('winGetCoinByNoCoinNew.btn_close');
      expect(player.stored.dailyIsShowNoCionWin).toBe(comesAgain);
    },
  );

  test("the player gets the coins for a watched video even if they close the offer's window during the video", async () => {
    const { player, open, coinsGained, reports } = await atLobby({
      switches: { video_restrictions: '1,21,20' },
    });
    player.screen.adOutcomes.rewarded = 'tapped';
    await open('WinGetCoinByNoCoinNew', { value: 500 });
    await player.tap('winGetCoinByNoCoinNew.btn_videoGet');
    // Closes the window while the video is still running; the reward must not depend on the
    // window.
    await player.tap('winGetCoinByNoCoinNew.btn_close', VIDEO_OVER_MS);
    await player.tap('winGetCoin.btn_sure');

    await open('WinGetCoinByNoCoinNew', { value: 500 });
    await player.tap('winGetCoinByNoCoinNew.btn_videoGet');
    // The switch set above blocks a second video so soon after the first.
    expect(player.words).toContain('暂无可观看视频，请稍后再来');
    await player.advance(VIDEO_OVER_MS);
    // 500 coins doubled by the tap on the ad make 1000. The blocked attempt adds neither coins nor
    // a second pair of reports.
    expect([coinsGained(), reports(105)]).toEqual([1000, ['0 0', '1 0']]);
  });
});
