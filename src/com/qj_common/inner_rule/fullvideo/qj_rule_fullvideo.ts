import type { Framework } from '../../qj_common.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_rewardvideo_wx } from '../rewardvideo/qj_rule_rewardvideo_wx.ts';
import { qj_rule_fullvideo_android } from './qj_rule_fullvideo_android.ts';

/** The skippable video without reward. The messenger host has none and plays a rewarded one instead. */
export class qj_rule_fullvideo extends RuleSelector {
  constructor(common: Framework) {
    const Rule = common.platform.iswxgame ? qj_rule_rewardvideo_wx : qj_rule_fullvideo_android;
    super('qj_rule_fullvideo', new Rule(common));
  }
}
