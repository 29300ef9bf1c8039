/*
 * Shows a receipt for the amount and tells the caller when the player is finished with it. The
 * callback is kept from show() until hide().
 */
import { fui_winGetAllServerAwardRedBagSuccess } from '../../fui/game.ts';
import { Receipt } from '../payout/Receipt.ts';
import WindowBase from '../WindowBase.ts';

interface PaidPrize {
  /** In yuan. */
  value: number;
  /** Called once, when the window closes. */
  callBack?: () => void;
}

/** Shows the jackpot prize that has just been paid. */
export default class WinGetAllServerAwardRedBagSuccess extends WindowBase<PaidPrize> {
  declare contentPane: fui_winGetAllServerAwardRedBagSuccess;
  private _receipt!: Receipt;
  private _callBack: PaidPrize['callBack'];

  override onConstructor(): void {
    this.contentPane = fui_winGetAllServerAwardRedBagSuccess.createInstance();
    this._receipt = this.use(new Receipt(this, this.contentPane));
  }

  override show({ value, callBack }: PaidPrize): void {
    super.show();
    this._callBack = callBack;
    this._receipt.present(value);
  }

  /**
   * Clears the field before the call. So a second hide() finds nothing to call, and a callback
   * that shows this window again can store a new one.
   */
  override hide(): void {
    super.hide();
    const callBack = this._callBack;
    this._callBack = undefined;
    callBack?.();
  }
}
