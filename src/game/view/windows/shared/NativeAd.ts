import { qj_common } from '../../../../com/index.ts';
import type { UIObject } from '../../../../ui/index.ts';
import type { WindowPart } from '../WindowBase.ts';

const DIALOG_HEIGHT = 670;

/** The ad under a small dialog. It goes when its window closes. */
export class NativeAd implements WindowPart {
  showUnder(body: UIObject, height = DIALOG_HEIGHT): void {
    qj_common.rule_express.show({ top: body.y + height });
  }

  hide(): void {
    qj_common.platform.hideExpressAd();
  }

  onHide(): void {
    this.hide();
  }
}
