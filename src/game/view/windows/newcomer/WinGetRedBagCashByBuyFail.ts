import { MainRedMgr } from '../../../control/game/MainRedMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { paidText } from '../../component/wording.ts';
import { fui_winGetRedBagCashByBuyFail } from '../../fui/game.ts';
import { showPayoutSuccess } from '../payout/Receipt.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** Shows the amount of the red packet for a failed level-up. The button starts the withdrawal. */
export default class WinGetRedBagCashByBuyFail extends WindowBase<{ value: number }> {
  declare contentPane: fui_winGetRedBagCashByBuyFail;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagCashByBuyFail.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_GetCash.onClick(this._withdraw, this);
  }

  override show(cash?: { value: number }): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
    if (!this.checkParamOrClose(cash, cash?.value, 'WinGetRedBagCashByBuyFail')) return;
    this.contentPane.t_number.text = paidText(cash.value);
    this.contentPane.reveal.play();
  }

  private _withdraw(): void {
    QJCommonMgr.Inst.playButton();
    MainRedMgr.Inst.withdraw(() => showPayoutSuccess());
    this.hide();
  }
}
