import type { Framework } from '../../qj_common.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_banner_android } from './qj_rule_banner_android.ts';
import { qj_rule_banner_wx } from './qj_rule_banner_wx.ts';

export class qj_rule_banner extends RuleSelector {
  constructor(private readonly _common: Framework) {
    const Rule = _common.platform.iswxgame ? qj_rule_banner_wx : qj_rule_banner_android;
    super('qj_rule_banner', new Rule(_common));
  }

  closeAll(): void {
    this._common.platform.hideBannerAd();
  }
}
