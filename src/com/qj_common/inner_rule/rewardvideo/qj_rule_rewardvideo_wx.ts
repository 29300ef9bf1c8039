import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import type { AdIdEntry } from '../adRequest.ts';
import { qj_rule_rewardvideo_android } from './qj_rule_rewardvideo_android.ts';

/** Shows rewarded videos in the messenger. */
export class qj_rule_rewardvideo_wx extends qj_rule_rewardvideo_android {
  constructor(common: Framework) {
    super(common, 'qj_rule_rewardvideo_wx');
  }

  protected override listsToPreload(tag: number | string): (readonly AdIdEntry[])[] {
    const lists = super.listsToPreload(tag);
    trace(this.logTag, '::_toPreLoad->', lists);
    return lists;
  }
}
