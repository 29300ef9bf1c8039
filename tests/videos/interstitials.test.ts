// These tests set the chances for interstitial ads to 100 %, so that the ads don't depend on luck.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { OpenInterstitialType } from '../../src/game/def/OpenInterstitialType.ts';
import { BOWL, FREE_COINS, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { MINUTE } from '../player/time.ts';
import { fillsScreen } from './steps.ts';

/** The buttons that a new player taps in the windows that open, the most wanted first. */
const BUTTONS_BY_WISH = [
  'winTipAbandonRedBag.btn_giveup',
  'winGetCoin.btn_sure',
  'winGetCoinDouble.btn_doubleGet',
  'winGetCoinDoubleCommon.btn_doubleGet',
  'winGetRedBagShake.btn_close',
  'winGetCoinByNoCoinNew.btn_close',
  'winHasGetRedBag.btn_sure',
  'winGetRedBag',
  'winGetBox.btn_close',
  'winCashProgress.btn_close',
  'winGuideToCash.btn_close',
  'newCashMainOne.btn_back',
];

/** Each occasion brings one interstitial ad. */
const ONE_AD = { ad_late: '1,1,0', chaping_time: '500,501', chaping_reta: '1,100,0;2,100,0;3,100,0' };
/** Each occasion brings two. */
const TWO_ADS = { ...ONE_AD, chaping_reta: '1,100,100;2,100,100;3,100,100' };

async function withInterstitials(options: PlayOptions = {}): Promise<HeadlessPlayer> {
  const { player } = await atLobby({ switches: ONE_AD, ...options });
  // Wait until the ads that the start brings are over.
  await player.advance(10_000);
  player.screen.ads.length = 0;
  player.screen.adOutcomes.interstitial = 'watched';
  return player;
}

const interstitials = ({ screen }: HeadlessPlayer) =>
  screen.ads.filter(({ kind }) => kind === 'interstitial').length;

/** Returns a list. Each interstitial ad adds an entry: the windows and full-screen ads that it covers. */
function recordCovered(player: HeadlessPlayer): string[][] {
  const { screen } = player;
  const covered: string[][] = [];
  const showAd = screen.showAd.bind(screen);
  screen.showAd = ad => {
    const ads = screen.adsOnScreen.filter(fillsScreen).map(({ kind }) => kind);
    if (ad.kind === 'interstitial') covered.push([...player.windows, ...ads]);
    showAd(ad);
  };
  return covered;
}

/** Taps an empty spot of the screen four times a second. */
async function keepTapping(player: HeadlessPlayer, ms: number): Promise<void> {
  for (let passed = 0; passed < ms; passed += 250) {
    player.run.host.tap(1, 1);
    await player.advance(250);
  }
}

test('several occasions for interstitial ads while the player reads rewards count as one, whose two ads come afterwards', async () => {
  const player = await withInterstitials({ switches: TWO_ADS });
  const covered = recordCovered(player);
  await player.open('WinGetCoinDouble', { value: 100 });
  await player.advance(3000);
  await player.tap('winGetCoinDouble.btn_get', 3000);
  expect(interstitials(player)).toBe(0);
  await player.tap('winGetCoin.btn_sure', 20_000);
  expect(covered).toEqual([[], []]);
});

test.each<[string, adsInAll: number, act: (player: HeadlessPlayer) => unknown]>([
  ['waits in the lobby', 2, () => {}],
  ['reads a window for ten seconds', 2, readWindow],
  ['starts a video', 1, player => player.game.QJCommonMgr.Inst.playVideo({ id: 301 })],
  ['leaves the app for ten minutes', 1, leaveForTenMinutes],
])(
  'a second interstitial ad never disturbs a player who, after closing the first one, %s (ads in all: %i)',
  async (_, adsInAll, act) => {
    const player = await withInterstitials({ switches: TWO_ADS });
    const covered = recordCovered(player);
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await player.waitFor(() => player.screen.ads[0]?.isOver);
    await act(player);
    await player.advance(30_000);
    expect(covered).toEqual(Array(adsInAll).fill([]));
  },
);

async function readWindow(player: HeadlessPlayer): Promise<void> {
  await player.open('WinSetting');
  await player.advance(10_000);
  player.closeWindows();
}

async function leaveForTenMinutes(player: HeadlessPlayer): Promise<void> {
  player.run.host.setForeground(false);
  await player.advance(10 * MINUTE);
  player.run.host.setForeground(true);
}

test('an interstitial ad that never reports its end is not followed by a second one, and blocks later ads for a minute at most', async () => {
  const player = await withInterstitials({ switches: TWO_ADS });
  player.screen.adOutcomes.interstitial = 'silent';
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(2 * MINUTE);
  expect(interstitials(player)).toBe(1);
  player.screen.adOutcomes.interstitial = 'watched';
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(30_000);
  expect(interstitials(player)).toBe(3);
});

test.each(['end error', 'error', 'error end'])(
  'if an interstitial ad fails after it has started, no additional ads follow (last messages: %s)',
  async lastWords => {
    const player = await withInterstitials({ switches: TWO_ADS });
    player.screen.adOutcomes.interstitial = 'waiting';
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await player.advance(1000);
    const [first] = player.screen.ads;
    first.start();
    player.screen.adOutcomes.interstitial = 'watched';
    first.end(...lastWords.split(' '));
    await player.advance(30_000);
    expect(interstitials(player)).toBe(2);
  },
);

test('no interstitial ad waits behind another one, even if the app reports for each ad that the player has left', async () => {
  const player = await withInterstitials();
  player.screen.adOutcomes.interstitial = 'waiting';
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(1000);
  const [first] = player.screen.ads;
  first.start();
  player.run.shell!.toBackground();
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(3000);
  first.end('end');
  player.run.shell!.toForeground();
  await player.advance(30_000);
  expect(interstitials(player)).toBe(1);
});

test('an interstitial ad waits until the player has stopped tapping, but after a minute it makes way for the next one', async () => {
  const player = await withInterstitials();
  const askAndTap = async (ms: number) => {
    await keepTapping(player, 1000);
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await keepTapping(player, ms);
    return interstitials(player);
  };
  const restAndCount = async () => {
    await player.advance(5000);
    return interstitials(player);
  };
  expect([await askAndTap(3000), await restAndCount()]).toEqual([0, 1]);
  expect([await askAndTap(MINUTE + 2000), await restAndCount()]).toEqual([1, 1]);
  await askAndTap(MINUTE + 2000);
  expect([await askAndTap(3000), await restAndCount()]).toEqual([1, 2]);
});

test.each<[string, adsInAll: number, act: (player: HeadlessPlayer) => unknown]>([
  ['opens a window', 1, readWindow],
  ['starts a video', 0, player => player.game.QJCommonMgr.Inst.playVideo({ id: 301 })],
])(
  'if the player taps when an interstitial ad is due, and %s with the next tap, the ad does not cover it',
  async (_, adsInAll, act) => {
    const player = await withInterstitials();
    const covered = recordCovered(player);
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await player.advance(450);
    player.run.host.tap(1, 1);
    await player.advance(150);
    await act(player);
    expect(covered).toEqual([]);
    await player.advance(10_000);
    expect(covered).toEqual(Array(adsInAll).fill([]));
  },
);

test.each([
  ['the lobby', 'the app reports their return'],
  ['an interstitial ad', 'they touch the screen'],
])(
  'if the player leaves the app from %s, the next interstitial ad waits until %s, even if the game still runs',
  async (place, returning) => {
    const player = await withInterstitials({ switches: TWO_ADS });
    const { host, shell } = player.run;
    const askForAd = () => player.game.QJCommonMgr.Inst.showInterstitial(2);
    if (place === 'the lobby') {
      shell!.toBackground();
      await player.advance(100);
      askForAd();
    } else {
      player.screen.adOutcomes.interstitial = 'waiting';
      askForAd();
      await player.advance(1000);
      const [ad] = player.screen.ads;
      ad.start();
      ad.tap();
      shell!.toBackground();
      await player.advance(100);
      // The tap has opened another app. The ad closes by itself.
      ad.end('end');
      player.screen.adOutcomes.interstitial = 'watched';
    }
    const before = interstitials(player);
    await player.advance(10_000);
    expect(interstitials(player)).toBe(before);
    if (returning.startsWith('the app')) shell!.toForeground();
    else host.tap(1, 1);
    await player.advance(1000);
    expect(interstitials(player)).toBe(before + 1);
  },
);

test("an interstitial ad that has had to wait for more than a minute isn't shown at all", async () => {
  const player = await withInterstitials();
  await player.open('WinNewMission');
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(2 * MINUTE);
  player.closeWindows();
  await player.advance(5000);
  expect(interstitials(player)).toBe(0);
});

test.each(['android', 'messenger'] as const)(
  'on %s, interstitial ads follow at least 15 of 30 rewards, and never cover a reward',
  async host => {
    const player = await withInterstitials({ host, switches: TWO_ADS });
    const covered = recordCovered(player);
    const read = () => player.advance(700 + 2800 * Math.random());
    for (let reward = 0; reward < 30; reward++) {
      await player.open('WinGetCoin', { value: 100 });
      await read();
      await player.tap('winGetCoin.btn_sure');
      await read();
      await player.waitFor(() => player.screen.adsOnScreen.every(({ kind }) => kind !== 'interstitial'));
    }
    expect(covered.length).toBeGreaterThanOrEqual(15);
    expect(covered.flat()).toEqual([]);
  },
);

test('coins that were just taken reach their counter before an interstitial ad appears', async () => {
  const player = await withInterstitials();
  await player.open('WinGetCoin', { value: 100 });
  await player.tap('winGetCoin.btn_sure', 1300);
  expect(interstitials(player)).toBe(0);
  await player.advance(500);
  expect(interstitials(player)).toBe(1);
});

test('coins from the bowl reach their counter before an interstitial ad appears', async () => {
  const player = await withInterstitials({ save: { level: 3, currency: { TimeCoin: 1000 } } });
  await player.game.QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.lobby);
  await player.tap(BOWL, 1300);
  expect(interstitials(player)).toBe(0);
  await player.advance(500);
  expect(interstitials(player)).toBe(1);
});

test.each(['android', 'ios', 'messenger'] as const)(
  'on %s, no interstitial ad starts while another one is shown',
  async host => {
    const player = await withInterstitials({ host });
    for (const shown of [1, 2]) {
      for (const waited of [1000, 1500, 4000]) {
        player.game.QJCommonMgr.Inst.showInterstitial(2);
        player.game.QJCommonMgr.Inst.showInterstitial(3);
        await player.advance(waited);
        expect(interstitials(player)).toBe(shown);
      }
    }
  },
);

test('no interstitial ad starts between the tap on an offer of a video and the end of the video', async () => {
  const player = await withInterstitials();
  player.screen.adOutcomes.rewarded = 'waiting';
  const ask = async () => {
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    // Longer than the flight of the red packets that follows a video.
    await player.advance(2000);
    return interstitials(player);
  };
  player.game.QJCommonMgr.Inst.playVideo({ id: 301 });
  expect(await ask()).toBe(0);
  const [video] = player.screen.ads;
  video.start();
  video.tell('reward');
  expect(await ask()).toBe(0);
  video.tell('close');
  expect(await ask()).toBe(1);

  await player.advance(3000);
  player.screen.adOutcomes.rewarded = 'none';
  player.game.QJCommonMgr.Inst.playVideo({ id: 301 });
  await player.advance(2000);
  expect(await ask()).toBe(2);
});

test("an interstitial ad that no network can deliver doesn't block the next one, and the game loads one after each show", async () => {
  const player = await withInterstitials();
  const { calls } = player.run;
  const triedIds = (call: string) =>
    calls.flatMap(({ name, text }) => (name === `qj_jsbridge_${call}` ? JSON.parse(text).id : []));
  for (const [outcome, shown] of [
    ['none', 0],
    ['watched', 1],
  ] as const) {
    calls.length = 0;
    player.screen.adOutcomes.interstitial = outcome;
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await player.advance(5000);
    expect(interstitials(player)).toBe(shown);
    expect(triedIds('loadinterstitialad')).toEqual(triedIds('showinterstitialad'));
  }
});

test("during a rain of red packets, no interstitial ad is shown except the rain's own at its end, even while the player taps", async () => {
  const player = await withInterstitials();
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp', 3000);
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(5000);
  expect(interstitials(player)).toBe(0);
  await keepTapping(player, 4000);
  expect(interstitials(player)).toBe(1);
});

test('a new player who accepts all offers never sees an ad cover a window, nor two ads at once', async () => {
  const player = await play({ trueStart: true, switches: TWO_ADS });
  const { screen } = player;
  const { clock } = player.run.engine;
  const covered = recordCovered(player);
  screen.adOutcomes.interstitial = 'watched';
  for (let turn = 0; clock.now < 3 * MINUTE; turn++) {
    const lures = [BOWL, LEVEL_UP, PACKET, FREE_COINS, 'lobbyscene.btn_shake'].filter(path =>
      player.canTap(path),
    );
    const answer = BUTTONS_BY_WISH.find(path => player.canTap(path)) ?? lures[turn % lures.length];
    if (answer && !screen.adsOnScreen.some(fillsScreen)) await player.tap(answer);
    await player.advance(1000);
  }
  expect(covered.length).toBeGreaterThan(1);
  expect(covered.flat()).toEqual([]);
});

test("an interstitial ad that ends while a video is loading isn't followed by a second one", async () => {
  const player = await withInterstitials();
  player.screen.adOutcomes.interstitial = 'waiting';
  player.screen.adOutcomes.rewarded = 'waiting';
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(1000);
  player.game.QJCommonMgr.Inst.playVideo({ id: 301 });
  await player.advance(100);
  const [interstitial] = player.screen.ads;
  interstitial.start();
  interstitial.finish();
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(1000);
  expect(interstitials(player)).toBe(1);
});

test("no interstitial ad starts while the video for a level's red packet still loads, even if the packet is open", async () => {
  const player = withoutBlessings(await withInterstitials({ save: { level: 20 } }));
  player.screen.adOutcomes.fullScreen = 'waiting';
  await player.open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag');
  await player.tapWhenThere('winHasGetRedBag.btn_sure', 4000);
  expect(interstitials(player)).toBe(0);
  const video = player.screen.ads.find(({ kind }) => kind === 'fullScreen')!;
  video.start();
  video.finish();
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(2000);
  expect(interstitials(player)).toBe(1);
});
