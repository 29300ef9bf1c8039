import { qj_common } from '../../../com/index.ts';
import { device, stage, timers } from '../../../engine/index.ts';
import { isAnyReplyAwaited } from '../game/payout/PendingRequests.ts';
import { QJCommonMgr } from '../game/QJCommonMgr.ts';
import { SingleRequest } from '../game/shared/SingleRequest.ts';
import { RecordOwner } from '../game/state/RecordOwner.ts';
import { ViewMgr } from '../ViewMgr.ts';

const CHECK_MS = 250;

/**
 * The game restarts by itself to load a better save record from the server. Delays this restart until it doesn't disturb the
 * player.
 */
export function allowRestartOnlyInQuiet(): void {
  /** False from the player's return to the app until their first tap. Meanwhile, a restart doesn't disturb them. */
  let hasTouched = true;
  let isUnderAd = false;
  device.on('hide', () => {
    isUnderAd = QJCommonMgr.Inst.adScreen.isOccupied;
  });
  device.on('show', () => {
    // The end of an ad doesn't count as a return, because the player continues in the window that opened the ad.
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

  function runOnceQuiet(restart: () => void): void {
    if (!isQuiet()) {
      timers.once(CHECK_MS, runOnceQuiet, null, restart);
      return;
    }
    // Close the ads first, because they could stay on the screen.
    qj_common.platform.hideBannerAd();
    qj_common.platform.hideExpressAd();
    restart();
  }

  RecordOwner.Inst.whenQuiet = runOnceQuiet;
}
