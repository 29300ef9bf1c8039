// At rates that leave nothing to chance.
import { expect, test } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';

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

test('no interstitial comes over a reward, and none is saved up for its end', async () => {
  const player = await withInterstitials();
  await player.open('WinGetCoinDouble', { value: 100 });
  await player.advance(3000);
  await player.tap('winGetCoinDouble.btn_get');
  await player.advance(3000);
  await player.tap('winGetCoin.btn_sure');
  await player.advance(3000);
  expect(interstitials(player)).toBe(0);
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
});
