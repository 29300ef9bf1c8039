import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { type PlayOptions, play } from '../player/play.ts';

export const DRAW = 'redMoneyDrawNew.action';
export const CASH = 'wincash.btn_GetCash';

/**
 * Starts the game for a player who registered before there were offers for newcomers. `fields` is the backend's record of the
 * player.
 */
export async function oldPlayer(fields: Patch<PlayerRecord>, options: PlayOptions = {}) {
  const player = await play({ ...options, save: { level: 3, currency: { RedBag: 5 }, ...options.save } });
  player.services.setPlayer(player.openid, { ...fields, profile: { isOld: true, ...fields.profile } });
  await player.restart({ visitor: options.visitor });
  await player.advance(500);
  return player;
}

export async function atCenter(fields: Patch<PlayerRecord>, options?: PlayOptions) {
  const player = await oldPlayer(fields, options);
  await player.open('WinCash');
  await player.advance(500);
  return player;
}
