import { GameMgr } from '../../../control/game/GameMgr.ts';
import { isAdTapRewarded } from '../../../control/game/shared/adTap.ts';

/** The page of a reward panel: 0 is plain, 1 tells what tapping an ad brings, 2 tells what it has brought. */
export function adTapHintPage(isClickAd = false): number {
  if (!GameMgr.Inst.misleadVideoFlag || !isAdTapRewarded()) return 0;
  return isClickAd ? 2 : 1;
}
