import type { Framework } from '../../qj_common.ts';
import { ExpressListRule } from '../express/ExpressListRule.ts';

/** Shows banners in the messenger. Takes their ad ids from the list `expressads`. */
export class qj_rule_banner_wx extends ExpressListRule {
  constructor(common: Framework) {
    super(common, 'qj_rule_banner_wx');
  }

  protected override createAdHiddenCheck() {
    return this.common.platform.createHideCheck('banner', 'express');
  }
}
