import { qj_common } from '../../../../com/index.ts';
import { device, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';

const DEFAULT_DIALOG_HEIGHT = 670;
/** After a video, the phone can show its system bars for a moment. Wait until the screen has its final size. */
const CHECK_AFTER_RESIZE_MS = 500;

/** The latest ad. `top` is where it was shown, and `place()` returns where it would be shown now. */
const latest = { top: 0, place: () => 0 };

/**
 * Shows a native ad under a small dialog, and hides the banner. The ad disappears when the window closes or the dialog moves.
 */
export function showNativeAd(body: UIObject, height = DEFAULT_DIALOG_HEIGHT): void {
  latest.place = () => device.toWebViewY(body.y + height);
  latest.top = latest.place();
  qj_common.platform.hideBannerAd();
  qj_common.rule_express.show({ top: latest.top });
  // Hide the ad if the dialog moves. The messenger always shows its ad at the foot of the screen, so there it can stay.
  if (!qj_common.platform.iswxgame) device.on('resize', hideMovedAdAfterResize, latest);
}

function hideMovedAdAfterResize(): void {
  timers.once(CHECK_AFTER_RESIZE_MS, hideAdIfMoved, latest);
}

/** Hides the ad if the dialog has moved. Doesn't show it again, because that would count as a second ad. */
function hideAdIfMoved(): void {
  if (latest.place() !== latest.top) qj_common.platform.hideExpressAd();
}
