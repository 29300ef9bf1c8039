import type { Framework } from '../../qj_common.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_rewardvideo_android } from './qj_rule_rewardvideo_android.ts';
import { qj_rule_rewardvideo_wx } from './qj_rule_rewardvideo_wx.ts';

export class qj_rule_rewardvideo extends RuleSelector {
  constructor(common: Framework) {
    const Rule = common.platform.iswxgame ? qj_rule_rewardvideo_wx : qj_rule_rewardvideo_android;
    super('qj_rule_rewardvideo', new Rule(common));
  }
}
