import type { Framework } from '../../qj_common.ts';
import type { AdRequest } from '../adRequest.ts';
import { ExpressListRule } from './ExpressListRule.ts';

/** Shows express ads of the networks. If none can be shown, tries one of our promoted apps. */
export class qj_rule_express_android extends ExpressListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_express_android');
  }

  protected override createAdHiddenCheck() {
    return this.common.platform.createHideCheck('express');
  }

  protected override afterLastRefusal(request: AdRequest): void {
    this.common.rule_express.showZFExpress(request, false);
  }
}
