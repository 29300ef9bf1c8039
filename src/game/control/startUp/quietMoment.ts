import { qj_common } from '../../../com/index.ts';
import { device, stage, timers } from '../../../engine/index.ts';
import { isAnyOutcomeAwaited } from '../game/payout/PendingRequests.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { SingleRequest } from '../game/shared/SingleRequest.ts';
import { RecordOwner } from '../game/state/RecordOwner.ts';
import { ViewMgr } from '../ViewMgr.ts';

const GLANCE_MS = 250;

/**
 * Who has played on with another phone goes on with that record, for which the game starts anew: as soon as he is back or, if he
 * has begun something by then, when no window is open. Never under a game, an ad or a payout.
 */
export function startAnewInQuiet(): void {
  let hasBegun = true;
  let due: (() => void) | undefined;
  device.on('show', () => {
    hasBegun = false;
  });
  stage.on('press', () => {
    hasBegun = true;
  });

  function isQuiet(): boolean {
    const views = ViewMgr.Inst;
    if (
      views.isInPlay ||
      QJCommonMgr.Inst.adScreen.isTaken ||
      SingleRequest.isAnyOut ||
      isAnyOutcomeAwaited()
    )
      return false;
    return !hasBegun || views.showWindowNum === 0;
  }

  function look(): void {
    if (!isQuiet()) {
      timers.once(GLANCE_MS, look, null);
      return;
    }
    // A shell would go on showing them.
    qj_common.platform.hideBannerAd();
    qj_common.platform.hideExpressAd();
    due?.();
    due = undefined;
  }

  RecordOwner.Inst.whenQuiet = step => {
    due = step;
    look();
  };
}
