import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';
import { qj_rule_banner_wx } from '../banner/qj_rule_banner_wx.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_express_android } from './qj_rule_express_android.ts';
import { qj_rule_express_android_deeplink } from './qj_rule_express_android_deeplink.ts';
import { qj_rule_express_android_opx } from './qj_rule_express_android_opx.ts';

/**
 * Shows ads in the free space under a dialog (express ads). Outside the messenger, some of them promote shops and apps that we
 * have chosen.
 */
export class qj_rule_express extends RuleSelector {
  private readonly _rotation?: qj_rule_express_android_opx;
  private readonly _deepLinks?: qj_rule_express_android_deeplink;

  constructor(private readonly _common: Framework) {
    const { iswxgame } = _common.platform;
    super(
      'qj_rule_express',
      iswxgame ? new qj_rule_banner_wx(_common) : new qj_rule_express_android(_common),
    );
    if (iswxgame) return;
    this._rotation = new qj_rule_express_android_opx(_common);
    this._deepLinks = new qj_rule_express_android_deeplink(_common);
  }

  override show(request: AdRequest = {}): void {
    (this._rotation ?? this.rule).show(request);
  }

  showOnlyExpress(request: AdRequest = {}): void {
    this.rule.show(request);
  }

  showWithDeepLink(request: AdRequest = {}): void {
    void this._deepLinks?.show(request);
  }

  /**
   * Promotes an app that isn't installed yet. If there is none and `fallBack` is true, shows an ad of an ad network instead.
   */
  showZFExpress(request: AdRequest = {}, fallBack = false): void {
    void this._rotation?.showZFExpress(request, fallBack);
  }

  closeAll(): void {
    this._common.platform.hideExpressAd();
  }
}
