import type { Framework } from '../../qj_common.ts';
import { RuleSelector } from '../RuleSelector.ts';
import { qj_rule_interstitial_android } from './qj_rule_interstitial_android.ts';

export class qj_rule_interstitial extends RuleSelector {
  constructor(common: Framework) {
    super('qj_rule_interstitial', new qj_rule_interstitial_android(common));
  }
}
