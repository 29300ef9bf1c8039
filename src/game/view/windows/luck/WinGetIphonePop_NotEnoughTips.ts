import { LotteryMgr } from '../../../control/game/LotteryMgr.ts';
import { fui_winGetIphonePop_NotEnoughTips } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Says that the player has too few pieces for the prize. Also opens if they have enough, because pieces can't be redeemed. */
export default class WinGetIphonePop_NotEnoughTips extends WindowBase<{ type: number }> {
  declare contentPane: fui_winGetIphonePop_NotEnoughTips;

  override onConstructor(): void {
    this.contentPane = fui_winGetIphonePop_NotEnoughTips.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(pieces?: { type: number }): void {
    super.show();
    if (pieces?.type)
      this.contentPane.c1.selectedPage = pieces.type === LotteryMgr.TYPE_PHONE ? 'phone' : 'packet';
  }
}
