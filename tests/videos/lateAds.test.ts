// If an ad takes more than a minute, the player can start another one. The late ad can still appear afterwards.
import { expect, test } from 'vitest';
import { atLobby, VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';

const MISSION = 'winGetRedBagDailyMission.btn_getVideo';

/**
 * The mission is looked up when the returned function runs. Both calls in a test take the first
 * entry of the same list, so that the second offer is for the same packet.
 */
const openMissionPacket = (isDaily: boolean) => (player: HeadlessPlayer) => {
  const { dailyMission, achievementMission } = player.game.MissionMgr.Inst;
  const [{ config }] = isDaily ? dailyMission : achievementMission;
  return player.open('WinGetRedBagDailyMission', { config, isDaily });
};
const openLobbyPacket = (player: HeadlessPlayer) => player.open('WinRandomRedBag');

test.each([
  ['a daily mission', MISSION, openMissionPacket(true)],
  ['an achievement', MISSION, openMissionPacket(false)],
  ['the lobby', 'winRandomRedBag.btn_getRedBag', openLobbyPacket],
])(
  'the red packet of %s is paid only once, even if the player watches a second video for it and the first one ends later',
  async (_, button, open) => {
    const { player } = await atLobby();
    withoutBlessings(player);
    // Refuse the first ad id that the game tries. The first video then has another id than the second one, so that their
    // messages can be told apart.
    let firstUnit: string | undefined;
    player.screen.adOutcomes.rewarded = code => {
      firstUnit ??= code;
      return code === firstUnit ? 'none' : 'waiting';
    };
    await open(player);
    await player.tap(button);
    await player.advance(61_000);
    player.closeWindows();

    player.screen.adOutcomes.rewarded = 'watched';
    await open(player);
    await player.tap(button, VIDEO_OVER_MS);
    await player.tap('winHasGetRedBag.btn_sure', 3000);
    const { RedBag } = player.stored.currency;
    // Without this check, the comparison at the end would also pass if neither video had paid
    // anything.
    expect(RedBag).toBeGreaterThan(0);

    // Refused ids do not appear in `ads`, so the first rewarded entry is the video that has been
    // waiting since the first tap.
    const late = player.screen.ads.find(({ kind }) => kind === 'rewarded')!;
    late.start();
    late.finish();
    await player.advance(100);
    // The balance still equals the one after the second video, and no window has opened for the
    // late one.
    expect([player.windows, player.stored.currency.RedBag]).toEqual([[], RedBag]);
    expect(player.words).toContain('该奖励已领取，无法再次领取');
  },
);

test('if the video for a tenfold wheel prize ends after its offer was closed, the next offer of a tenfold prize stays open', async () => {
  const { player } = await atLobby();
  player.screen.adOutcomes.rewarded = 'waiting';
  await player.open('WinGetManySpinRewards', {});
  await player.tap('winGetManySpinRewards.btn_videoGet');
  await player.tapWhenThere('winGetManySpinRewards.btn_close');
  await player.open('WinGetManySpinRewards', {});
  // This finishes the first video, requested from the window that is already closed. The window
  // open now has not asked for one.
  player.screen.ads.find(({ kind }) => kind === 'rewarded')!.finish();
  await player.advance(100);
  // The prize is still granted, so closing the offer does not cost the player a video that was
  // watched to its end.
  expect(player.stored.spinTable_isForceSpecial).toBe(true);
  expect(player.windows).toEqual(['winGetManySpinRewards']);
});
