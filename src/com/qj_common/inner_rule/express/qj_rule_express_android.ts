import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';
import { ExpressListRule } from './ExpressListRule.ts';

/** Shows ads of ad networks in the free space under a dialog. If no network has an ad, promotes an app from our own list. */
export class qj_rule_express_android extends ExpressListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_express_android');
  }

  protected override createAdHiddenCheck() {
    return this.common.platform.createHideCheck('express');
  }

  protected override showSubstituteAd(request: AdRequest): void {
    this.common.rule_express.showZFExpress(request, false);
  }
}
