import type { Framework } from '../../qj_common.ts';
import { ExpressListRule } from '../express/ExpressListRule.ts';

/** Shows banners and express ads in the messenger, which treats both alike. Both use the list of express ads. */
export class qj_rule_banner_wx extends ExpressListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_banner_wx');
  }

  protected override createAdHiddenCheck() {
    return this.common.platform.createHideCheck('banner', 'express');
  }
}
