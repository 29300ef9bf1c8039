import { fui_winfiveblesscardetail } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { blessingPrizes } from './blessingPrizes.ts';

/** Lists the prizes for the best collectors in the activity "five blessings". */
export default class WinFiveBlessCarDetail extends WindowBase {
  declare contentPane: fui_winfiveblesscardetail;

  override onConstructor(): void {
    this.contentPane = fui_winfiveblesscardetail.createInstance();
    blessingPrizes().showIn(this.contentPane.list);
  }

  override onAllEvent(): void {
    this.contentPane.btn_back.onClick(this.hide, this);
  }
}
