/*
 * Plays the windows that give coins or red packets, mostly in return for a video, and compares
 * what the player has afterwards with what was offered. Gains are mostly measured as coins plus
 * the stored RedBag, so that one sum covers both kinds of prize. A payout takes several steps: the
 * video has to run for VIDEO_OVER_MS, then takeAll taps through the reward windows, and the
 * balance is compared after that.
 */
import { describe, expect, test, vi } from 'vitest';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';

/**
 * A value above 0 means that a packet is already waiting, so WinRandomRedBag pays these 0.25 and
 * doesn't draw a new value. The test of the kept packet sets the value to 0 to begin without one.
 */
const KEPT_PACKET = { level: 6, randomRedBagValue: 0.25, randomRedBagTimer_s: 9999 };

/** Opens all rewards that follow an offer, until no window is left. */
async function takeAll(player: HeadlessPlayer): Promise<void> {
  // The list of windows is read again after each tap, because a reward can be followed by another
  // one. The window winGetRedBag is tapped itself, while others are left by their btn_sure.
  for (let panel = player.windows.at(-1); panel; panel = player.windows.at(-1))
    await player.tap(panel === 'winGetRedBag' ? panel : `${panel}.btn_sure`, 1500);
}

describe.each([
  {
    name: 'WinGetRedBagShake',
    record: { value: 0.25 },
    button: 'winGetRedBagShake.btn_getVideo',
    id: 404,
    gain: 0.25,
  },
  { name: 'WinRandomRedBag', button: 'winRandomRedBag.btn_getRedBag', id: 3201, gain: 0.25 },
  { name: 'WinFlyGetCoinOrRed', button: 'winFlyGetCoinOrRed.btn_getRedBag', id: 50004, gain: 0.25 },
  { name: 'WinFlyGetCoinOrRed', button: 'winFlyGetCoinOrRed.btn_getCoin', id: 50003, gain: 777 },
  {
    name: 'WinWaitDouble',
    record: { time: 0, money: 1234.9 },
    button: 'winWaitDouble.btn_doubleGet',
    id: 604,
    gain: 1234,
  },
])('the offer with the button $button', ({ name, record, button, id, gain }) => {
  test.each([
    ['watched', 1],
    ['tapped', 2],
  ] as const)(
    'an offer pays only after a complete video, and pays double if the player taps the ad (the ad is %s)',
    async (outcome, times) => {
      const { player, open, coinsGained } = await atLobby({ save: KEPT_PACKET });
      // Fixed values make the gain exact: 0.25 for a packet, and 777 as a sum of coins that can't
      // be mistaken for another setting.
      vi.spyOn(player.game.GameDataMgr.Inst, 'getCommonRedbagValue').mockReturnValue(0.25);
      player.game.LevelMgr.Inst.config.gold_video = 777;
      const gained = () => coinsGained() + player.stored.currency.RedBag;
      await open(name, record);
      // The two failed videos come first, in the same open window, so they must leave the offer
      // usable. The check at the start of each round sees the result of the round before: the
      // second round shows that a skipped video paid nothing, and the third shows it for a missing
      // one.
      for (const video of ['skipped', 'none', outcome] as const) {
        expect(gained()).toBe(0);
        player.screen.adOutcomes.rewarded = video;
        // Two quick taps must count as one, since a second payment would break the exact gain
        // expected below.
        await player.doubleTap(button, VIDEO_OVER_MS);
      }
      await takeAll(player);
      // For WinWaitDouble, 1234.9 coins are cut to 1234 before they are doubled. A tapped ad
      // therefore pays 2468, and not the 2469 that doubling first would give.
      expect(gained()).toBe(gain * times);
      // The joined reports cover all three videos in their order. Id 604 gives 2, 3 and 1, and the
      // other ids put a 0 before each of these digits.
      expect(player.reports(id).join('')).toBe(id === 604 ? '231' : '020301');
    },
  );
});

test.each([
  ['WinRandomRedBag', 'btn_getRedBag'],
  ['WinFlyGetCoinOrRed', 'btn_getCoin'],
  ['WinWaitDouble', 'btn_doubleGet', { time: 0, money: 100 }],
  ['WinGetCoinByNoCoinNew', 'btn_videoGet', { value: 100 }],
])('%s pays for a video each time it opens', async (window, button, record?: unknown) => {
  const { player, open, coinsGained } = await atLobby();
  const gained = () => coinsGained() + player.stored.currency.RedBag;
  for (const visit of ['first', 'second']) {
    const before = gained();
    await open(window, record);
    await player.tap(`${player.windows.at(-1)}.${button}`, VIDEO_OVER_MS);
    await takeAll(player);
    // The values aren't fixed here, so the test asks only for some gain. The balance is read anew
    // before each visit, so a window that stayed used up after its first video would fail on the
    // second visit.
    expect(gained(), `on the ${visit} visit`).toBeGreaterThan(before);
  }
});

test('the random red packet keeps its value until it is taken, and then a new wait begins', async () => {
  const { player, open } = await atLobby({ save: { ...KEPT_PACKET, randomRedBagValue: 0 } });
  const callBack = vi.fn();
  await open('WinRandomRedBag');
  const shown = player.text('winRandomRedBag.numComp');
  await player.tap('winRandomRedBag.btn_close');
  await open('WinRandomRedBag', { callBack });
  // Closing the window must not draw a new value. The second visit has to show the same text as
  // the first, and the stored number followed by 元 has to match it too.
  expect([player.text('winRandomRedBag.numComp'), `${player.stored.randomRedBagValue}元`]).toEqual([
    shown,
    shown,
  ]);
  await player.tap('winRandomRedBag.btn_getRedBag', VIDEO_OVER_MS);
  expect(player.stored.randomRedBagValue).toBe(0);
  // The save began with 9999 s, so a small number here shows that the timer was set back when the
  // packet was taken.
  expect(player.stored.randomRedBagTimer_s).toBeLessThan(5);
  expect(callBack).toHaveBeenCalledOnce();
});

test('the offer to double the free coins closes when its countdown ends, and a video that was started before still pays', async () => {
  const { player, open, coinsGained } = await atLobby();
  // The countdown lasts 30 s and starts from the given time. At 29,600 ms only 400 ms are left, so
  // no window remains once it has been opened. At 28,000 ms there are 2 s left, which is the
  // number shown.
  await open('WinWaitDouble', { time: 29_600, money: 100 });
  expect(player.windows).toEqual([]);
  await open('WinWaitDouble', { time: 28_000, money: 100 });
  expect(player.text('winWaitDouble.t_count')).toBe('奖励加倍倒计时: 2');
  // The video starts while the countdown still runs. After 2000 ms the window has closed under it,
  // but the 100 coins must still arrive when the video is over.
  await player.tap('winWaitDouble.btn_doubleGet', 2000);
  expect(player.windows).toEqual([]);
  await player.advance(VIDEO_OVER_MS);
  expect(coinsGained()).toBe(100);
});

test.each([
  ['1_500', '+500', 500],
  ['2_5', '+1.00元', 1],
])('a notice with the gift %s shows %s and pays it once', async (notice_reward, shown, gain) => {
  const switches = {
    notice_open: '1',
    notice_content: `${'很长的一行'.repeat(12)}<dr>第二行`,
    notice_reward,
  };
  const { player, open, coinsGained } = await atLobby({ switches });
  await open('WinNotice');
  // A gift that nobody has taken must still be there after a restart.
  await player.restart();
  await open('WinNotice');
  const [first, second] = [0, 1].map(line => player.find(`winNotice.list.${line}`));
  // The first page has 5 × 12 = 60 characters and wraps. It must therefore be more than twice as
  // high as the second page, which has to start below it instead of covering it.
  expect(first.height).toBeGreaterThan(2 * second.height);
  expect(second.y).toBeGreaterThanOrEqual(first.y + first.height);
  expect(player.text('winNotice.t_num')).toBe(shown);
  await player.tap('winNotice.btn_get');
  await takeAll(player);
  await open('WinNotice');
  // Once the gift is taken, the notice can still be opened and confirmed, but it no longer offers
  // the button for the gift.
  expect([player.sees('winNotice.btn_get'), player.canTap('winNotice.btn_sure')]).toEqual([false, true]);
  expect(coinsGained() + player.stored.currency.RedBag).toBe(gain);
});

describe('the treasure box', () => {
  // Taps the box until it is gone or the allowed taps are used up, so that a box which stays
  // closed can't keep the loop running. The pace decides the result: 20 taps don't open it at 500
  // ms each, but they do at 125 ms.
  const knock = async (player: HeadlessPlayer, everyMs: number, most: number) => {
    for (let tap = 0; tap < most && player.sees('winGetBox'); tap++)
      await player.tap('winGetBox.btn_click', everyMs);
  };

  test('the treasure box stays closed at two taps a second, and can be left after two seconds', async () => {
    const { player, open } = await atLobby();
    const callBack = vi.fn();
    await open('WinGetBox', { callBack });
    expect(player.canTap('winGetBox.btn_close')).toBe(false);
    await knock(player, 500, 20);
    await player.tap('winGetBox.btn_close');
    expect([callBack.mock.calls.length, player.stored.getBoxRewardCount]).toEqual([1, 0]);
  });

  test('if the player leaves the treasure box for another scene, the code that opened the box is still called back', async () => {
    const { player, open } = await atLobby();
    const callBack = vi.fn();
    await open('WinGetBox', { callBack });
    await open('SectScene');
    expect([player.windows, callBack.mock.calls.length]).toEqual([[], 1]);
  });

  test('the treasure box gives coins when it is opened the seventh time, and a red packet the eighth time', async () => {
    // With 6 boxes counted, the next one is the seventh, and its text promises a red packet within
    // two openings. The eighth box pays that packet and sets the count back to 0.
    const { player, open, coinsGained } = await atLobby({ save: { getBoxRewardCount: 6 } });
    const callBack = vi.fn();
    for (const promise of ['再开2次，必得红包', '本次开启必得红包']) {
      await open('WinGetBox', { callBack });
      expect(player.text('winGetBox.t_desc')).toBe(promise);
      await knock(player, 125, 20);
      await player.advance(200);
      await takeAll(player);
    }
    expect(coinsGained()).toBe(player.game.LevelMgr.Inst.config.gold_click);
    expect(player.stored).toMatchObject({ getBoxRewardCount: 0, dailyGetBoxRedBagCount: 1 });
    expect(player.stored.currency.RedBag).toBeGreaterThan(0);
    expect(callBack).toHaveBeenCalledTimes(2);
  });

  test.each([
    { event: 'another tap', happen: (player: HeadlessPlayer) => player.tap('winGetBox.btn_click') },
    { event: 'a restart of the app', happen: (player: HeadlessPlayer) => player.restart() },
    { event: 'closing the window', happen: async (player: HeadlessPlayer) => player.closeWindows() },
  ])(
    'the treasure box breaks open before it pays, and $event meanwhile neither doubles nor loses its prize',
    async ({ happen }) => {
      const { player, open } = await atLobby({ save: { currency: { Coin: 0 } } });
      await open('WinGetBox');
      // Seven quick taps are enough to break the box, but its window is still open right after
      // them. Whatever happens next therefore falls between the last tap and the payment.
      for (let tap = 0; tap < 7; tap++) await player.tap('winGetBox.btn_click', 20);
      expect(player.windows).toEqual(['winGetBox']);
      await happen(player);
      await player.advance(1500);
      await takeAll(player);
      // The coins began at 0, so the exact sum shows a single payment: a lost prize would leave 0,
      // and a doubled one twice gold_click.
      expect(player.stored).toMatchObject({
        getBoxRewardCount: 1,
        currency: { Coin: player.game.LevelMgr.Inst.config.gold_click },
      });
    },
  );
});

test('the question whether to leave the game has one button that continues the game, and one that closes the app', async () => {
  const { player, open } = await atLobby();
  await open('WinExitGame');
  await player.tap('winExitGame.btn_goonGame');
  expect([player.windows, player.screen.hasExited]).toEqual([[], false]);
  await open('WinExitGame');
  await player.tap('winExitGame.btn_levelGame');
  expect(player.screen.hasExited).toBe(true);
});

test("the developers' panel ignores impossible numbers, such as a negative sum of coins or an unknown companion", async () => {
  const player = await play({ save: { level: 3, currency: { Coin: 150 } } });
  await player.open('winGM');
  for (const [field, button, entries] of [
    ['t_coinCount', 'btn_addCoin', ['-100', '-100', 'x']],
    ['t_wifeId', 'btn_addWife', ['999', '2']],
    ['t_levelCount', 'btn_level', ['0', '50', '2.5']],
  ] as const) {
    // Of 150 coins, the first -100 leaves 50. The second would lead to -50 and is ignored, as is
    // the x. Companion 999 is unknown, while 2 is added with the current level 3. The levels 0, 50
    // and 2.5 leave the level at 3.
    for (const entry of entries) {
      await player.type(`winGm.${field}`, entry);
      await player.tap(`winGm.${button}`);
    }
  }
  await player.tap('winGm.five_gear');
  expect(player.stored).toMatchObject({ level: 3, currency: { Coin: 50 }, wifes: [{ id: 2, getLevel: 3 }] });
  expect(player.stored.fiveBlessCarPart.gear).toBe(1);
  await player.tap('winGm.btn_clear');
  await player.tap('winGm.btn_addRedBag20');
  // Clearing removes the save, and the 20 added afterwards reach only the running game. The store
  // must stay empty, or the cleared player would come back.
  expect([player.game.GameDataMgr.Inst.RedBag, player.stored]).toEqual([20, null]);
});
