/*
 * Turns the result of a throw into the matching window: coins, a red packet, the next cash prize
 * or a message that the cash ox got away. It then reports the award, whichever branch ran.
 */
import { cutDecimals, qj_common } from '../../../com/index.ts';
import { EAwards } from '../../control/game/arcade/cattleAwards.ts';
import { type CattleAward, CattleRules } from '../../control/game/CattleRules.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import WinGetCoin from '../windows/reward/WinGetCoin.ts';
import WinHasGetRedBag from '../windows/reward/WinHasGetRedBag.ts';
import WinWordTips from './WinWordTips.ts';

const MIN_PACKET_YUAN = 0.1;

/** Pays the prize of a throw. If the ox has escaped, pays half, or nothing for a cash ox. */
export function payAward({ awardType, awardValue }: CattleAward, isCaught: boolean): void {
  // For 15 coins, an escape gives 7.5, which is rounded down to 7 below. The report still carries
  // the full 15.
  const amount = isCaught ? awardValue : awardValue / 2;
  const decWords = isCaught ? '恭喜你套牛成功，获得丰厚奖励' : '套牛失败不要气馁，这是给你的安慰奖励';
  if (awardType === EAwards.GameCoin)
    ViewMgr.Inst.showWindow(WinGetCoin, { value: Math.floor(amount), decWords });
  else if (awardType === EAwards.RedBag) {
    // The minimum is applied after the cut, so half of 0.1 is still paid as 0.1.
    const value = Math.max(MIN_PACKET_YUAN, cutDecimals(amount));
    ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from: EnumRedBagChangeType.cattleReward, decWords });
  } else if (isCaught) CattleRules.Inst.offerNextCashPrize();
  else ViewMgr.Inst.showWindow(WinWordTips, { wordTips: '现金牛带着现金奖励跑了!请下次加油' });
  qj_common.tovik.reportEvent(ReportDef.EVENT_CATTLE_REWARD, awardType, awardValue);
}
