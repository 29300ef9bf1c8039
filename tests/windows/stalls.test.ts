// Files and downloads that never arrive, but never fail either, must not stop the player.
import { expect, test, vi } from 'vitest';
import { atLobby } from '../player/atLobby.ts';
import { MINUTE } from '../player/time.ts';

test('if the animation of a red packet never loads, the packet still opens within 5 s', async () => {
  const { player } = await atLobby();
  // Ten minutes is far beyond the limit of 5 s below, so the packet has to open without its
  // animation.
  player.run.files.late.set('res/ani/kaihongbao3.sk', 10 * MINUTE);
  await player.open('WinCashlottery', { isDouble: false, config: { id: 1 }, callBack() {} });
  await player.tapWhenThere('winCashLottery.red1');
  await player.waitFor(() => player.canTap('winCashLottery.btn_cash'), 5000);
});

test('the light that passes over a button starts even if its file arrives late', async () => {
  const { player } = await atLobby();
  const { Skeleton } = player.run.engine;
  player.run.files.late.set('res/ani/anniusaoguang.sk', 10_000);
  await player.open('WinGetCoinByNoCoinNew', { value: 1 });
  const [light] = player.find('winGetCoinByNoCoinNew.btn_videoGet.effectContainer').displayObject.children;
  // `light` was taken before the file arrived, after 10 s. So this same object must start to play,
  // not a later replacement.
  await player.waitFor(() => light instanceof Skeleton && light.playing, 15_000);
});

test('a download without progress stops blocking other downloads after a minute', async () => {
  const { player } = await atLobby({ save: { level: 5 } });
  await player.tap('lobbyscene.btn_outGame', 500);
  // While `later` does nothing, the download started by the next tap gets no further step and
  // hangs without an error. The mock is removed right after the tap, so that the second download
  // can run.
  const nextStep = vi.spyOn(player.run.shell!, 'later').mockImplementation(() => {});
  await player.tap('winplayothergame.list.0.btn_download');
  nextStep.mockRestore();
  // After half a minute, the stalled download still blocks the second one. After the other half,
  // the same tap succeeds, and only that download is counted.
  await player.advance(MINUTE / 2);
  await player.tap('winplayothergame.list.1.btn_download');
  expect(player.words).toContain('正在下载其他游戏');
  await player.advance(MINUTE / 2);
  await player.tap('winplayothergame.list.1.btn_download', 4000);
  expect(player.stored.downloadGameCount).toBe(1);
});
