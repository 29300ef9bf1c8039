import { qj_common } from '../../../../com/index.ts';
import { device, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';

const DEFAULT_DIALOG_HEIGHT = 670;
/** A phone that comes back from a video may show its bars for a moment. */
const CHECK_AFTER_RESIZE_MS = 500;

/** Of the latest ad: where it was asked for, and where it belongs by now. */
const latest = { top: 0, place: () => 0 };

/** Under a small dialog, where the banner of the window beneath may still lie. It goes when its window closes or moves. */
export function showNativeAd(body: UIObject, height = DEFAULT_DIALOG_HEIGHT): void {
  latest.place = () => device.heightInView(body.y + height);
  latest.top = latest.place();
  qj_common.platform.hideBannerAd();
  qj_common.rule_express.show({ top: latest.top });
  // The messenger's lies at the foot of the screen, and follows it.
  if (!qj_common.platform.iswxgame) device.on('resize', checkAfterResize, latest);
}

function checkAfterResize(): void {
  timers.once(CHECK_AFTER_RESIZE_MS, hideAdIfMoved, latest);
}

/** It would lie over the dialog's buttons. Showing it again would count as another ad. */
function hideAdIfMoved(): void {
  if (latest.place() !== latest.top) qj_common.platform.hideExpressAd();
}
