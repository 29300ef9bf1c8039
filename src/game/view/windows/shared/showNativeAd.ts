import { qj_common } from '../../../../com/index.ts';
import { device } from '../../../../engine/index.ts';
import type { UIObject } from '../../../../ui/index.ts';

const DIALOG_HEIGHT = 670;

/** Under a small dialog, where the banner of the window beneath may still lie. It goes when its window closes. */
export function showNativeAd(body: UIObject, height = DIALOG_HEIGHT): void {
  qj_common.platform.hideBannerAd();
  qj_common.rule_express.show({ top: device.stageTop + body.y + height });
}
