import settings from '#settings';
import type { Call } from '../../action.ts';
import { digest } from '../../digest.ts';
import { Refusal } from './Refusal.ts';
import { todayOf } from './today.ts';

export const VIDEOS_PER_DAY = 300;

/**
 * Checks the signature of a watched video. Accepts the time windows before and after the current one, too, because the game's
 * clock can differ.
 */
function hasValidSignature({ params, path, player, now }: Call): boolean {
  const seconds = Math.floor(now / 1000) - player.profile.signEpoch;
  const token = Math.floor(seconds / settings.game.videoSignWindowSeconds);
  return [token - 1, token, token + 1].some(
    near => params.sign === digest(`${params.gameId}${params.openId}${path}${near}`),
  );
}

export function countValidVideo(call: Call, count: () => object): object {
  if (!hasValidSignature(call)) return { error: Refusal.BadSignature };
  const today = todayOf(call);
  if (today.videos >= VIDEOS_PER_DAY) return { error: Refusal.VideoCapReached };
  today.videos++;
  return count();
}

/** Functions that run after a watched video. The key is the `extId` in the report, which names the feature of the game. */
export type VideoEffects = Record<number, ((call: Call) => void) | undefined>;
