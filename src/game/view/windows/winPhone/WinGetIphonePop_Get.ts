/*
 * Announces a prize: LotteryMgr turns the code given to `show` into a prize type, which selects
 * the page of the pane, and into the text for the label.
 */
import { LotteryMgr } from '../../../control/game/LotteryMgr.ts';
import { fui_winGetIphonePop_Get } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** The pieces that the player has just got; `value` is their prize code. */
export default class WinGetIphonePop_Get extends WindowBase<{ value: number }> {
  declare contentPane: fui_winGetIphonePop_Get;

  override onConstructor(): void {
    this.contentPane = fui_winGetIphonePop_Get.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(pieces?: { value: number }): void {
    super.show();
    // A code of 0 counts as none. The window then keeps its previous page and text.
    if (!pieces?.value) return;
    const lottery = LotteryMgr.inst;
    const isPhone = lottery.getLotteryType(pieces.value) === LotteryMgr.TYPE_PHONE;
    this.contentPane.c1.selectedPage = isPhone ? 'phone' : 'packet';
    this.contentPane.label_txt.text = lottery.getLotteryDiscribe(pieces.value);
  }
}
