import { GameMgr } from '../../../control/game/GameMgr.ts';
import { isAdTapRewarded } from '../../../control/game/shared/adTap.ts';

/**
 * Returns the page of a reward panel. Page 1 says that a tap on an ad doubles the reward, page 2 that the reward has been
 * doubled. Page 0 has no such hint.
 */
export function adTapHintPage(isClickAd = false): number {
  if (!GameMgr.Inst.misleadVideoFlag || !isAdTapRewarded()) return 0;
  return isClickAd ? 2 : 1;
}
