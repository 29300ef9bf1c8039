/*
 * Fills the prize table once, when the window is built, from the configuration. Later openings
 * reuse the same rows.
 */
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { fui_SuperRewardDetail } from '../../fui/game.ts';
import { showRank } from '../shared/RankIcon.ts';
import WindowBase from '../WindowBase.ts';
import { openPhoneBinding } from './jackpotRewards.ts';

/** The rules and the prizes of the jackpot. */
export default class WinAllServerAwardRule extends WindowBase {
  declare contentPane: fui_SuperRewardDetail;

  override onConstructor(): void {
    this.contentPane = fui_SuperRewardDetail.createInstance();
    const prizes = ConfigMgr.Inst.GetAllServerAwardConfigList();
    // The renderer must be in place before `numItems` is set below, because the list uses it to
    // fill its rows. The count equals the length of `prizes`, so each index has a prize.
    this.contentPane.awardList.itemRenderer = (index, row) => {
      const { id, award, afterTax } = prizes[index];
      showRank(row, id);
      row.rank.text = id;
      row.award.text = `${award}元`;
      row.afterTax.text = `${afterTax}元`;
    };
    this.contentPane.awardList.numItems = prizes.length;
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
    this.contentPane.btn_bind.onClick(openPhoneBinding);
  }
}
