import { qj_common } from '../../../com/index.ts';
import { device, stage, timers } from '../../../engine/index.ts';
import { isAnyOutcomeAwaited } from '../game/payout/PendingRequests.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { SingleRequest } from '../game/shared/SingleRequest.ts';
import { RecordOwner } from '../game/state/RecordOwner.ts';
import { ViewMgr } from '../ViewMgr.ts';

const CHECK_MS = 250;

/**
 * Lets the game restart only when that doesn't disturb the player, who has continued on another phone. If they have just
 * returned and touched nothing yet, that is at once. Otherwise it is when no window is open. A restart never interrupts a
 * mini-game, an ad or a payout.
 */
export function startAnewInQuiet(): void {
  let hasTouched = true;
  let isUnderAd = false;
  let due: (() => void) | undefined;
  device.on('hide', () => {
    isUnderAd = QJCommonMgr.Inst.adScreen.isOccupied;
  });
  device.on('show', () => {
    // An ad hides the page, too. Its end isn't the player's return: the window from which it came may still be open.
    if (!isUnderAd) hasTouched = false;
  });
  stage.on('press', () => {
    hasTouched = true;
  });

  function isQuiet(): boolean {
    const views = ViewMgr.Inst;
    if (
      views.isInPlay ||
      QJCommonMgr.Inst.adScreen.isOccupied ||
      SingleRequest.isAnyUnderWay ||
      isAnyOutcomeAwaited()
    )
      return false;
    return !hasTouched || views.showWindowNum === 0;
  }

  function runOnceQuiet(): void {
    if (!isQuiet()) {
      timers.once(CHECK_MS, runOnceQuiet, null);
      return;
    }
    // Close the ads. A shell would otherwise show them over the restarted game.
    qj_common.platform.hideBannerAd();
    qj_common.platform.hideExpressAd();
    due?.();
    due = undefined;
  }

  RecordOwner.Inst.whenQuiet = step => {
    due = step;
    runOnceQuiet();
  };
}
