import type { Framework } from '../../qj_common.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_rewardvideo_wx } from '../rewardvideo/qj_rule_rewardvideo_wx.ts';
import { qj_rule_fullvideo_android } from './qj_rule_fullvideo_android.ts';

/** Shows videos without a reward, which the player can skip. The messenger has none, so it plays a rewarded video instead. */
export class qj_rule_fullvideo extends RuleSelector {
  constructor(common: Framework) {
    const Rule = common.platform.iswxgame ? qj_rule_rewardvideo_wx : qj_rule_fullvideo_android;
    super('qj_rule_fullvideo', new Rule(common));
  }
}
