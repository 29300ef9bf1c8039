import type { ShownAd } from '../../hosts/shell/ShownAd.ts';
import { type PlayOptions, play } from './play.ts';

export const SHAKE = 1;
export const BOWL = 2;
export const WORK = 4;
/** Long enough for any simulated video to end, and for the replies to its reports. */
export const VIDEO_OVER_MS = 4000;

/**
 * Starts the game at level 3 and waits in the lobby. Returns the player, and shortcuts to what tests of windows often check.
 */
export async function atLobby(options: PlayOptions = {}) {
  const player = await play({ ...options, save: { level: 3, ...options.save } });
  const { GameMgr } = player.game;
  await player.advance(1000);
  player.services.clearRequests();
  const coinsAtFirst = GameMgr.Inst.data.currency.Coin;

  return {
    player,
    open: (name: string, record?: unknown) => player.open(name, record),
    /** The coins won since the start, as stored on the device. */
    coinsGained: () => player.stored.currency.Coin - coinsAtFirst,
    reports: (id: number) => player.reports(id),
    ads: (kind: ShownAd['kind']) => player.screen.ads.filter(ad => ad.kind === kind),
    adsOnScreen: (kind: ShownAd['kind']) => player.screen.adsOnScreen.filter(ad => ad.kind === kind),
  };
}
