import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import { type PlayOptions, play } from '../player/play.ts';
import { DAY } from '../player/time.ts';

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

interface Draws {
  level: number;
  /** The index of the next draw. Draws are withdrawals that only new players get, one after the other. */
  next: number;
  /** How many videos the player has watched since the last draw. */
  videosSinceLast?: number;
  /** How long ago the last draw was. */
  waitedMs?: number;
  /** How many days the player has logged in. */
  days?: number;
  /** The backend's counters for other withdrawals. */
  cashOut?: Patch<PlayerRecord['cashOut']>;
}

/** Starts the game for a new player who has made some of the draws and no other withdrawal. */
export const atDraws = ({ level, next, videosSinceLast = 0, waitedMs = DAY, days = 5, cashOut }: Draws) =>
  play({
    save: { level, currency: { RedBag: 5 }, cashlist: next > 0 ? [1] : [] },
    before({ services, device, world }) {
      services.setPlayer(device.phone.user.openid, {
        account: { createTime: world.now() - days * DAY },
        profile: { loginDays: days, level },
        cashOut: { ...cashOut, draws: { 1: Math.min(next, 1), 18: 1 } },
        newcomer: {
          drawIndex: next,
          lastDrawTime: world.now() - waitedMs,
          videosSinceDraw: videosSinceLast,
          videos: 30,
        },
      });
    },
  });
