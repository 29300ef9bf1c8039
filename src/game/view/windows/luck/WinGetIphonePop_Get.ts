import { LotteryMgr } from '../../../control/game/LotteryMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { fui_winGetIphonePop_Get } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

interface Pieces extends Reward {
  /** The code of the prize. It stands for the kind and the number of pieces. */
  value: number;
}

/** Shows what the player has won in the phone lottery: pieces of a phone, or pieces of a red packet. */
export default class WinGetIphonePop_Get extends WindowBase<Pieces> {
  declare contentPane: fui_winGetIphonePop_Get;
  override readonly announces = 'WinGetIphonePop_Get';

  override onConstructor(): void {
    this.contentPane = fui_winGetIphonePop_Get.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(pieces?: Pieces): void {
    super.show();
    removeOwed(pieces);
    if (!pieces?.value) return;
    const lottery = LotteryMgr.inst;
    const isPhone = lottery.getLotteryType(pieces.value) === LotteryMgr.TYPE_PHONE;
    this.contentPane.c1.selectedPage = isPhone ? 'phone' : 'packet';
    this.contentPane.label_txt.text = lottery.getLotteryDiscribe(pieces.value);
  }
}
