// These tests set the chances for interstitial ads to 100 %, so that the ads don't depend on luck.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { BOWL, FREE_COINS, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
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

const switches = {
  ad_late: '1,1,0',
  chaping_time: '500,501',
  chaping_reta: '1,100,100;2,100,100;3,100,100',
};

async function withInterstitials(options: PlayOptions = {}): Promise<HeadlessPlayer> {
  const { player } = await atLobby({ ...options, switches });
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

test('if several interstitial ads are due while the player reads rewards, only one comes, and only afterwards', async () => {
  const player = await withInterstitials();
  await player.open('WinGetCoinDouble', { value: 100 });
  await player.advance(3000);
  await player.tap('winGetCoinDouble.btn_get', 3000);
  expect(interstitials(player)).toBe(0);
  await player.tap('winGetCoin.btn_sure', 5000);
  expect(interstitials(player)).toBe(1);
});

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
    const player = await withInterstitials({ host });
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
    await player.advance(1000);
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

test("during a rain of red packets, no interstitial ad is shown except the rain's own at its end", async () => {
  const player = await withInterstitials();
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp', 3000);
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(5000);
  expect(interstitials(player)).toBe(0);
  await player.advance(4000);
  expect(interstitials(player)).toBe(1);
});

test('a new player who accepts all offers never sees an ad cover a window, nor two ads at once', async () => {
  const player = await play({ trueStart: true, switches });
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
  const player = await withInterstitials({ save: { level: 20 } });
  player.screen.adOutcomes.fullScreen = 'waiting';
  await player.open('WinGetRedBag', { redBagValue: 0.3, from: EnumRedBagChangeType.LevelUp });
  await player.tap('winGetRedBag');
  await player.tapWhenThere('winHasGetRedBag.btn_sure', 4000);
  expect(interstitials(player)).toBe(0);
  const video = player.screen.ads.find(({ kind }) => kind === 'fullScreen')!;
  video.start();
  video.finish();
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(1000);
  expect(interstitials(player)).toBe(1);
});
