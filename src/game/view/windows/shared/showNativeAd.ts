import { qj_common } from '../../../../com/index.ts';
import { device, timers } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';

const DIALOG_HEIGHT = 670;
/** A phone that comes back from a video may show its bars for a moment. */
const REST_MS = 500;

/** Of the latest ad: where it was asked for, and where it belongs by now. */
const latest = { top: 0, place: () => 0 };

/** Under a small dialog, where the banner of the window beneath may still lie. It goes when its window closes or moves. */
export function showNativeAd(body: UIObject, height = DIALOG_HEIGHT): void {
  latest.place = () => device.heightInView(body.y + height);
  latest.top = latest.place();
  qj_common.platform.hideBannerAd();
  qj_common.rule_express.show({ top: latest.top });
  // The messenger's lies at the foot of the screen, and follows it.
  if (!qj_common.platform.iswxgame) device.on('resize', awaitRest, latest);
}

function awaitRest(): void {
  timers.once(REST_MS, removeIfMoved, latest);
}

/** It would lie over the dialog's buttons. Showing it again would count as another ad. */
function removeIfMoved(): void {
  if (latest.place() !== latest.top) qj_common.platform.hideExpressAd();
}
