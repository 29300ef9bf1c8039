import { fui_winGetLevelUpRedBagSuccess } from '../../fui/game.ts';
import { Receipt } from '../payout/Receipt.ts';
import WindowBase from '../WindowBase.ts';

/** Shows the amount that the lobby's main packet has paid. */
export default class WinGetLevelUpRedBagSuccess extends WindowBase<{ value: number }> {
  declare contentPane: fui_winGetLevelUpRedBagSuccess;
  private _receipt!: Receipt;

  override onConstructor(): void {
    this.contentPane = fui_winGetLevelUpRedBagSuccess.createInstance();
    this._receipt = this.use(new Receipt(this, this.contentPane));
  }

  override show(paid?: { value: number }): void {
    super.show();
    if (this.checkParamOrClose(paid, paid?.value, 'WinGetLevelUpRedBagSuccess'))
      this._receipt.present(paid.value);
  }
}
