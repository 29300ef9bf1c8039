import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { play } from '../player/play.ts';
import { newDevice } from '../player/World.ts';

export const EVIL_NAME = '[color=#f00]<b>&openId=1';
/** Long enough for a reply, and for the player to return from sharing a link. */
export const ANSWER_MS = 1000;

/** Options that start the game through the link that this player has shared last. */
export const byLinkOf = (player: HeadlessPlayer): PlayOptions => ({
  launchQuery: player.screen.shares.at(-1)!.url?.split('?')[1],
});

/** Starts the game for another person with a new phone, through the link that this player has shared last. */
export async function followLink(player: HeadlessPlayer, options: PlayOptions = {}): Promise<HeadlessPlayer> {
  const device = newDevice();
  device.phone.user.nickname = EVIL_NAME;
  const friend = await play({ world: player.run.world, device, ...byLinkOf(player), ...options });
  await friend.advance(ANSWER_MS);
  return friend;
}
