import { qj_common } from '../../../com/index.ts';
import { device, stage, timers } from '../../../engine/index.ts';
import { isAnyReplyAwaited } from '../game/payout/PendingRequests.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { SingleRequest } from '../game/shared/SingleRequest.ts';
import { RecordOwner } from '../game/state/RecordOwner.ts';
import { ViewMgr } from '../ViewMgr.ts';

const CHECK_MS = 250;

/**
 * Delays a restart of the game until the player has just returned, or until no window is open. Never interrupts a mini-game, an
 * ad or a payout.
 */
export function allowRestartOnlyInQuiet(): void {
  /** False from the player's return to the game until their first tap. */
  let hasTouched = true;
  let isUnderAd = false;
  let due: (() => void) | undefined;
  device.on('hide', () => {
    isUnderAd = QJCommonMgr.Inst.adScreen.isOccupied;
  });
  device.on('show', () => {
    // The game can restart when the player has just returned to it. But after an ad, they continue in the window that opened
    // the ad. So don't treat the end of an ad as such a return.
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
      isAnyReplyAwaited()
    )
      return false;
    return !hasTouched || views.showWindowNum === 0;
  }

  function runOnceQuiet(): void {
    if (!isQuiet()) {
      timers.once(CHECK_MS, runOnceQuiet, null);
      return;
    }
    // Close the ads, because a shell would keep them on the screen after the restart.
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
