import { expect, test, vi } from 'vitest';
import type { Order } from '../../services/control/Control.ts';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';

const END_REPORT = 'vrkendVideo2.action';

async function withOffer() {
  const lobby = await atLobby();
  const { Offer } = await import('../../src/game/control/game/videos/Offer.ts');
  return { ...lobby, offer: new Offer() };
}

test("while the backend still checks the video for an offer, the player can't take the offer again", async () => {
  const { player, offer } = await withOffer();
  const [accepted, plain] = [vi.fn(), vi.fn()];
  player.services.answer(END_REPORT, { delay: 1500 });
  offer.playVideo({ id: 301, accepted });
  await player.waitFor(() => player.stored.endVideoCount);
  offer.reset();
  offer.takeWithoutVideo(plain);
  offer.playVideo({ id: 301, accepted });
  expect(accepted).not.toHaveBeenCalled();
  await player.advance(2000);
  expect([accepted.mock.calls.length, plain.mock.calls.length, player.screen.ads.length]).toEqual([1, 0, 1]);
});

test("an offer that a video has paid can't also be taken without a video", async () => {
  const { player, offer } = await withOffer();
  const [watched, plain] = [vi.fn(), vi.fn()];
  offer.playVideo({ id: 301, watched });
  await player.advance(VIDEO_OVER_MS);
  offer.takeWithoutVideo(plain);
  expect([watched.mock.calls.length, plain.mock.calls.length]).toEqual([1, 0]);
});

test('if the player has taken an offer without a video, a late video pays nothing, and a message says so', async () => {
  const { player, offer } = await withOffer();
  const [watched, plain] = [vi.fn(), vi.fn()];
  player.screen.adOutcomes.rewarded = 'waiting';
  offer.playVideo({ id: 301, watched });
  await player.advance(61_000);
  offer.takeWithoutVideo(plain);
  player.screen.ads[0].finish();
  await player.advance(100);
  expect([watched.mock.calls.length, plain.mock.calls.length]).toEqual([0, 1]);
  expect(player.words).toContain('该奖励已领取，无法再次领取');
});

test('if the backend refuses the video for an offer, nothing is paid and the offer stays open', async () => {
  const { player, offer } = await withOffer();
  const accepted = vi.fn();
  player.services.answer(END_REPORT, { error: 102 });
  for (const paid of [0, 1, 1]) {
    offer.playVideo({ id: 301, accepted });
    await player.advance(VIDEO_OVER_MS);
    expect(accepted).toHaveBeenCalledTimes(paid);
    player.services.lift(END_REPORT);
  }
  expect(player.reports(301)).toEqual(['0', '1', '0', '1']);
});

test.each<Order>(['nonsense', 'nothing', 'lost'])(
  'if the report of a video fails, the offer is paid as soon as the backend counts the video (reply: %s)',
  async order => {
    const { player, offer } = await withOffer();
    const [accepted, plain] = [vi.fn(), vi.fn()];
    player.services.answer(END_REPORT, order);
    player.services.answer('vrkGetPlayerShow2.action', order);
    offer.playVideo({ id: 301, accepted });
    await player.waitFor(() => player.words.includes('网络不稳定，视频已看完，奖励稍后自动到账'));
    offer.takeWithoutVideo(plain);
    expect([accepted.mock.calls.length, plain.mock.calls.length]).toEqual([0, 1]);
    player.services.lift();
    await player.advance(60_000);
    expect(accepted).toHaveBeenCalledOnce();
    expect(player.services.player(player.openid).newcomer.videos).toBe(1);
  },
);

test('an offer that can be repeated pays for each video, but a double tap requests only one video', async () => {
  const { player, offer } = await withOffer();
  const watched = vi.fn();
  for (const paid of [1, 2]) {
    offer.playVideo({ id: 301, watched, isRepeatable: true });
    offer.playVideo({ id: 301, watched, isRepeatable: true });
    await player.advance(VIDEO_OVER_MS);
    expect(watched).toHaveBeenCalledTimes(paid);
  }
});

test.each([
  ['is open', 1],
  ['has closed', 0],
])('a forced video starts only while the window of its offer is open (the window %s)', async (_, taps) => {
  const { player, offer } = await withOffer();
  const { QJCommonMgr, GameDataMgr } = player.game;
  vi.spyOn(QJCommonMgr.Inst, 'getForceVideoTime').mockReturnValue(1);
  GameDataMgr.Inst.setCurForceVideoFuncCount(1);
  const tap = vi.fn();
  offer.autoplayVideoWhenDue(tap);
  if (!taps) offer.onHide();
  await player.advance(1000);
  expect(tap).toHaveBeenCalledTimes(taps);
});
