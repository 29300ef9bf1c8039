// At rates that leave nothing to chance.
import { expect, test } from 'vitest';
import { EnumRedBagChangeType } from '../../src/game/def/EnumRedBagChangeType.ts';
import { BOWL, FREE_COINS, LEVEL_UP, PACKET } from '../lobby/steps.ts';
import { atLobby } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { MINUTE } from '../player/time.ts';
import { fillsScreen } from './steps.ts';

/** What a newcomer taps in the windows that open, most wanted first. */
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
  // What the start has brought is over by then.
  await player.advance(10_000);
  player.screen.ads.length = 0;
  player.screen.adOutcomes.interstitial = 'watched';
  return player;
}

const interstitials = ({ screen }: HeadlessPlayer) =>
  screen.ads.filter(({ kind }) => kind === 'interstitial').length;

/** Grows by the windows, and the ads that fill the screen, beneath each interstitial. */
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

test('of the interstitials that are due while the player reads, one comes when he is through', async () => {
  const player = await withInterstitials();
  await player.open('WinGetCoinDouble', { value: 100 });
  await player.advance(3000);
  await player.tap('winGetCoinDouble.btn_get', 3000);
  expect(interstitials(player)).toBe(0);
  await player.tap('winGetCoin.btn_sure', 5000);
  expect(interstitials(player)).toBe(1);
});

test('an interstitial that has waited for a minute is left out', async () => {
  const player = await withInterstitials();
  await player.open('WinNewMission');
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(2 * MINUTE);
  player.closeWindows();
  await player.advance(5000);
  expect(interstitials(player)).toBe(0);
});

test.each(['android', 'messenger'] as const)(
  'on %s, most interstitials come at the pace of a person who reads, and none over a reward',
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

test('coins that were just taken reach their counter before an interstitial comes', async () => {
  const player = await withInterstitials();
  await player.open('WinGetCoin', { value: 100 });
  await player.tap('winGetCoin.btn_sure', 1300);
  expect(interstitials(player)).toBe(0);
  await player.advance(500);
  expect(interstitials(player)).toBe(1);
});

test.each(['android', 'ios', 'messenger'] as const)('on %s no interstitial joins another', async host => {
  const player = await withInterstitials({ host });
  for (const shown of [1, 2]) {
    for (const waited of [1000, 1500, 4000]) {
      player.game.QJCommonMgr.Inst.showInterstitial(2);
      player.game.QJCommonMgr.Inst.showInterstitial(3);
      await player.advance(waited);
      expect(interstitials(player)).toBe(shown);
    }
  }
});

test('no interstitial joins a video, from the tap on its offer until it has left the screen', async () => {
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

test('an interstitial that no network has keeps none away', async () => {
  const player = await withInterstitials();
  for (const [outcome, shown] of [
    ['none', 0],
    ['watched', 1],
  ] as const) {
    player.screen.adOutcomes.interstitial = outcome;
    player.game.QJCommonMgr.Inst.showInterstitial(2);
    await player.advance(1500);
    expect(interstitials(player)).toBe(shown);
  }
});

test('while packets rain, only the interstitial of the rain comes', async () => {
  const player = await withInterstitials();
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp', 3000);
  player.game.QJCommonMgr.Inst.showInterstitial(2);
  await player.advance(5000);
  expect(interstitials(player)).toBe(0);
  await player.advance(4000);
  expect(interstitials(player)).toBe(1);
});

test('a newcomer who takes all that he is offered meets no ad over it, nor two at once', async () => {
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

test('an interstitial that loaded slowly does not let another join the video that came after it', async () => {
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

test('no interstitial comes while the video of a level packet still loads, though the packet has opened', async () => {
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
