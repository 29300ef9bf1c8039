import type { ShownAd } from '../../hosts/shell/ShownAd.ts';
import type { VideoEnd } from '../../src/game/control/game/videos/videoReports.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import type { HeadlessPlayer } from '../player/play.ts';

/** Whether an ad fills the screen. Only one such ad can be shown at a time. */
export const fillsScreen = ({ kind }: ShownAd) => kind !== 'banner' && kind !== 'express';

interface Offer {
  isCapped?: boolean;
  end?: VideoEnd;
  base?: string;
}

/** Asks for a video as a window does. Returns a list to which each outcome of the video is added. */
export function askForVideo({ game }: HeadlessPlayer, { isCapped, end, base }: Offer = {}): string[] {
  const told: string[] = [];
  const success = { method: () => told.push(game.QJCommonMgr.isClickVideo ? 'tapped' : 'watched') };
  const skip = { method: () => told.push('skipped') };
  const error = { method: () => told.push('failed') };
  game.QJCommonMgr.Inst.showVideo(301, '', null, success, skip, error, isCapped, false, end, base);
  return told;
}

/** Asks for a video, waits until it is over, and returns its outcomes. */
export async function watchVideo(player: HeadlessPlayer, offer?: Offer): Promise<string[]> {
  const told = askForVideo(player, offer);
  await player.advance(VIDEO_OVER_MS);
  return told;
}
