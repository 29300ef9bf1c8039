import { qj_common, qj_common_def_adchannel } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';

/** Turns the ad channel `HYAD` on or off. The server's settings can disable it for all players, or below a certain level. */
export function updateAdChannelFilter(): void {
  const { config, rule_rewardad, rule_express, rule_interstitial } = qj_common;
  const isAllowed =
    config.getGameFuncOpen('usehyad') !== 0 && GameMgr.Inst.level >= config.getGameFuncOpen('usehyadlv');
  for (const rule of [rule_rewardad, rule_express, rule_interstitial]) {
    if (isAllowed) rule.removeFilter(qj_common_def_adchannel.HYAD);
    else rule.addFilter(qj_common_def_adchannel.HYAD);
  }
}
