import { expect, test, vi } from 'vitest';
import { play } from '../player/play.ts';

test('the animation of thirteen flying red packets plays one sound at the end, and leaves no object on the stage', async () => {
  const player = await play();
  const { redPacketEffects } = await import('../../src/game/view/component/RedPacketEffects.ts');
  const layer = player.game.ViewMgr.Inst.specialRoot;
  const played = vi.spyOn(player.game.qj_common.sound, 'playSound');
  const rings = () => played.mock.calls.filter(([url]) => url.includes('getredbag')).length;
  const before = new Set(layer.children);
  const added = () => layer.children.filter(child => !before.has(child));
  redPacketEffects.FlyRedBag({ x: 360, y: 640 }, { x: 100, y: 50 });
  await player.advance(1000);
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
  redPacketEffects.playFireworkIcon(true, firework);
  expect([firework.shown, firework.playing]).toEqual([true, true]);
});
