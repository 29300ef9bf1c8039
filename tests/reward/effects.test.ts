/*
 * Checks the flying red packets and the firework, and when the lobby's balance catches up with won
 * money. Two scenarios call the effects directly and look at the objects on the stage, the others
 * win something and watch the timing. Time moves only when a scenario advances it, so each check
 * sees a definite moment of an animation.
 */
import { expect, test, vi } from 'vitest';
import { BALANCE, BOWL } from '../lobby/steps.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import { play } from '../player/play.ts';

test('the animation of thirteen flying red packets plays one sound at the end, and leaves no object on the stage', async () => {
  const player = await play();
  // Loaded here because a static import would run the module before play() has set up the game.
  const { redPacketEffects } = await import('../../src/game/view/component/RedPacketEffects.ts');
  const layer = player.game.ViewMgr.Inst.specialRoot;
  const played = vi.spyOn(player.game.qj_common.sound, 'playSound');
  const rings = () => played.mock.calls.filter(([url]) => url.includes('getredbag')).length;
  // The layer may hold other objects already, so added() counts only those that weren't there
  // before the flight.
  const before = new Set(layer.children);
  const added = () => layer.children.filter(child => !before.has(child));
  redPacketEffects.FlyRedBag({ x: 360, y: 640 }, { x: 100, y: 50 });
  await player.advance(1000);
  // After one second all thirteen are on their way and silent. By the fourth second the sound has
  // played once, not once per packet.
  expect([added().length, rings()]).toEqual([13, 0]);
  await player.advance(3000);
  expect(rings()).toBe(1);
  expect(added()).toEqual([]);
});

test('a firework disappears from the stage when it has burnt out, and can then be played again', async () => {
  const player = await play();
  const { redPacketEffects } = await import('../../src/game/view/component/RedPacketEffects.ts');
  const firework = redPacketEffects.playFireworkIcon(true)!;
  await player.advance(200);
  expect([firework.shown, firework.playing]).toEqual([true, true]);
  await player.advance(5000);
  expect(firework.onStage).toBe(false);
  // Hands the burnt-out firework back in, so the same object must return to the stage and start
  // again.
  redPacketEffects.playFireworkIcon(true, firework);
  expect([firework.shown, firework.playing]).toEqual([true, true]);
});

test('after a video in a window, the red packets fly into their counter only when the windows have closed', async () => {
  const { player } = await atLobby({ save: { currency: { TimeCoin: 60_000 } } });
  const { redPacketEffects } = await import('../../src/game/view/component/RedPacketEffects.ts');
  const flights = vi.spyOn(redPacketEffects, 'FlyRedBag');
  await player.tap(BOWL);
  await player.tap('winGetCoinDoubleCommon.btn_doubleGet', VIDEO_OVER_MS);
  // The coin dialog is still open, so the flight must be held back although the video is over.
  expect([player.windows, flights.mock.calls.length]).toEqual([['winGetCoin'], 0]);
  await player.tap('winGetCoin.btn_sure', 300);
  expect(flights).toHaveBeenCalledOnce();
});

test('the balance in the lobby rises when its red packets arrive, after the last window has closed', async () => {
  const { player } = await atLobby();
  // This window stays open beneath the red packet and is what delays the balance.
  await player.open('WinSign');
  await player.open('WinHasGetRedBag', { value: 0.5 });
  await player.tapWhenThere('winHasGetRedBag.btn_sure');
  await player.advance(3000);
  // Three seconds would be enough for a flight, yet the balance is unchanged because a window is
  // left.
  expect([player.windows, player.text(BALANCE)]).toEqual([['winSign'], '0元']);
  player.closeWindows();
  await player.advance(1800);
  expect(player.text(BALANCE)).toBe('0.5元');
});

test('while an ad loads, the balance in the lobby rises as soon as the player has closed a red packet', async () => {
  const { player } = await atLobby();
  // Occupying the ad screen stands in for an ad that is still loading.
  player.game.QJCommonMgr.Inst.adScreen.occupy('an ad that loads slowly');
  await player.open('WinHasGetRedBag', { value: 0.5 });
  await player.tapWhenThere('winHasGetRedBag.btn_sure');
  // No time is advanced after the tap, so the balance must not wait for a flight here.
  expect(player.text(BALANCE)).toBe('0.5元');
});
