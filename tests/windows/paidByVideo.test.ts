// The player must get what a video has paid for, even if the app ends first or the player has gone elsewhere.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { closeWindows } from '../lobby/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';

const RAIN_BUTTON = 'lobbyscene.moreGameComp.btn_redBagRain';
const SPIN_BUTTON = 'winSpinTable.spin_ui.btn_turn';

/**
 * One reward that costs a video, as steps that the restart test runs in this order: `buy`,
 * restart, `claim`, `isClaimed`. The fields of `save` override the default level of 20, as the
 * second companion does with level 7.
 */
interface Purchase {
  save?: SaveFields;
  /** Plays until the player has watched the video that the reward costs. */
  buy(player: HeadlessPlayer): Promise<void>;
  /** Takes the reward without another video. */
  claim(player: HeadlessPlayer): Promise<void>;
  /**
   * Must return exactly `true`, and at once: the test doesn't await the result, and a merely
   * truthy value fails.
   */
  isClaimed(player: HeadlessPlayer): unknown;
}

/**
 * Serves as both `buy` and `claim`, because the same button starts a paid rain. What differs is
 * that videos are switched off before the claim.
 */
async function askForRain(player: HeadlessPlayer): Promise<void> {
  await player.tap('lobbyscene.btn_moreGame.moreGame', 1000);
  await player.tap(RAIN_BUTTON, VIDEO_OVER_MS);
}

const PURCHASES: Record<string, Purchase> = {
  'a red-packet rain': {
    buy: askForRain,
    claim: askForRain,
    isClaimed: player => player.classesShown.includes('RedBagRainScene'),
  },
  'the free spin of the wheel': {
    save: { spinTableCount: 2 },
    async buy(player) {
      await player.open('WinSpinTable');
      await player.tap(SPIN_BUTTON, VIDEO_OVER_MS);
    },
    async claim(player) {
      // The video has paid for two spins. Use the second one, which the player still has.
      await closeWindows(player);
      await player.open('WinSpinTable');
      await player.tap(SPIN_BUTTON);
      // The wheel itself is one window, so the spin has brought its result once a second window is
      // there.
      await player.waitFor(() => player.windows.length > 1);
    },
    isClaimed: player => player.text(SPIN_BUTTON) === '转动一次',
  },
  'a draw of the lottery': {
    save: { lotteryCount: 1, lotterySigned: true },
    async buy(player) {
      await player.open('WinLottery');
      await player.tap('winWelfareLottery.page.btn_lottery', VIDEO_OVER_MS);
    },
    // Taps nothing: the prize of the paid draw has to arrive by itself after the restart.
    claim: player => player.advance(100),
    // The draw may bring phone pieces, red pieces or coins, so the sum is checked. This works
    // because the entry's `save` gives the player none of them.
    isClaimed: ({ stored }) => stored.phonePieces + stored.redPieces + stored.currency.Coin > 0,
  },
  'a second companion': {
    save: { level: 7 },
    async buy(player) {
      await player.open('GetWifeScene');
      await player.tap('GetWifeScene.palanquin1');
      await player.tapWhenThere('GetWifeScene.btn_getNext', VIDEO_OVER_MS);
    },
    async claim(player) {
      // Choose the second companion, because the player already has the first one.
      await player.open('GetWifeScene');
      await player.tap('GetWifeScene.palanquin2', 5000);
    },
    isClaimed: player => player.stored.wifes.length === 2 && player.sees('GetWifeScene.btn_Get'),
  },
};

test.each(Object.keys(PURCHASES))(
  '%s that a video has paid for is still there after a restart of the app',
  async name => {
    const { save, buy, claim, isClaimed } = PURCHASES[name];
    const { player } = await atLobby({ save: { level: 20, ...save } });
    withoutBlessings(player);
    await buy(player);
    await player.restart();
    withoutBlessings(player);
    // From here on, no video can pay for anything, so `claim` succeeds only through what was kept
    // across the restart.
    player.screen.adOutcomes.rewarded = 'none';
    await claim(player);
    expect(isClaimed(player)).toBe(true);
  },
);

test.each([
  { window: 'WinSpinTable', button: SPIN_BUTTON, save: { spinTableCount: 2 } },
  { window: 'WinLottery', button: 'winWelfareLottery.page.btn_lottery', save: { lotteryCount: 1 } },
])(
  'if a video ends after $window was closed, its prize comes at once, without the animation',
  async ({ window, button, save }) => {
    const { player } = await atLobby({ save: { level: 7, lotterySigned: true, ...save } });
    withoutBlessings(player);
    // A slow video leaves time to close the window before the video ends. The wait for
    // `endVideoCount` below then marks its end.
    player.screen.adOutcomes.rewarded = 'slow';
    await player.open(window);
    await player.tap(button);
    player.closeWindows();
    await player.waitFor(() => player.stored.endVideoCount);
    await player.advance(100);
    // The one window is the prize. The closed window must not come back with it.
    expect(player.windows).toHaveLength(1);
    await closeWindows(player);
    await player.open(window);
    // The skipped animation must not leave the button locked when the window is opened again.
    expect(player.canTap(button)).toBe(true);
  },
);

test('if the video for a rain of red packets ends during another game, that game goes on, and the rain can be played later', async () => {
  const { player } = await atLobby({ save: { level: 20 } });
  withoutBlessings(player);
  player.screen.adOutcomes.rewarded = 'slow';
  await askForRain(player);
  await player.open('TurtleScene');
  // Long enough for the slow video to end while the other game is running. The rain must not
  // replace that scene, but must stay available for the tap below, when no video can be had.
  await player.advance(10_000);
  expect(player.classesShown).toEqual(['TurtleScene']);
  await player.open('LobbyScene');
  player.screen.adOutcomes.rewarded = 'none';
  await player.tap(RAIN_BUTTON);
  expect(player.classesShown).toEqual(['RedBagRainScene']);
});

// `stays` tells whether the window that is opened a second time, after the player has declined, is
// still open once the video has paid.
test.each([
  {
    source: 'for a shake of the phone',
    window: 'WinGetRedBagShake',
    record: () => ({ value: 0.2 }),
    stays: true,
  },
  {
    source: 'for a daily task',
    window: 'WinGetRedBagDailyMission',
    // A function, because the mission can be read only from a game that is already running.
    record: ({ game }: HeadlessPlayer) => ({ ...game.MissionMgr.Inst.dailyMission[0], isDaily: true }),
    stays: false,
  },
])(
  'a red packet $source is paid when its video ends, even if the player declined it after starting the video',
  async ({ window, record, stays }) => {
    const { player } = await atLobby();
    // Only the first "Win" is replaced, so `WinGetRedBagShake` gives the panel name
    // `winGetRedBagShake`.
    const panel = window.replace('Win', 'win');
    player.screen.adOutcomes.rewarded = 'slow';
    await player.open(window, record(player));
    await player.tap(`${panel}.btn_getVideo`);
    await player.tap(`${panel}.btn_close`);
    await player.tap('winTipAbandonRedBag.btn_giveup');
    await player.open(window, record(player));
    await player.advance(10_000);
    expect([player.stored.currency.RedBag > 0, player.windows.includes(panel)]).toEqual([true, stays]);
  },
);
