import type { Framework } from '../../qj_common.ts';
import { ExpressListRule } from '../express/ExpressListRule.ts';

/** On the messenger host banners and express ads are one thing, and both come from the express list. */
export class qj_rule_banner_wx extends ExpressListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_banner_wx');
  }

  protected override createCloseCheck() {
    return this.common.platform.createHideCheck('banner', 'express');
  }
}
