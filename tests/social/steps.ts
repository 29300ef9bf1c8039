import type { HeadlessPlayer, PlayOptions } from '../player/play.ts';
import { play } from '../player/play.ts';
import { newDevice } from '../player/World.ts';

export const EVIL_NAME = '[color=#f00]<b>&openId=1';
/** Long enough for a reply, and for a share to come back. */
export const ANSWER_MS = 1000;

/** Another person, on his own phone, opens the link that the player shared last. */
export async function followLink(player: HeadlessPlayer, options: PlayOptions = {}): Promise<HeadlessPlayer> {
  const { url = '' } = player.screen.shares.at(-1)!;
  const device = newDevice();
  device.phone.user.nickname = EVIL_NAME;
  const friend = await play({ world: player.run.world, device, launchQuery: url.split('?')[1], ...options });
  await friend.advance(ANSWER_MS);
  return friend;
}
