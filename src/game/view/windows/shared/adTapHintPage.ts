import { GameMgr } from '../../../control/game/GameMgr.ts';
import { isAdTapRewarded } from '../../../control/game/videos/adTap.ts';

/**
 * Returns the hint for a reward panel: 1 says that a tap on an ad doubles the reward, 2 that the reward has been doubled. 0 is
 * no hint.
 */
export function adTapHintPage(isClickAd = false): number {
  if (!GameMgr.Inst.misleadVideoFlag || !isAdTapRewarded()) return 0;
  return isClickAd ? 2 : 1;
}
