/*
 * Holds a prize until the player opens the packet, then asks the manager to pay it and closes.
 * show() stores the prize, and CashPacket reports the opening through `onOpened`.
 */
import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { fui_winGetAllServerAwardRedBag } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';

interface JackpotPrize {
  /** In yuan. */
  value: number;
  type: number;
  /** Called when the payment has been confirmed. */
  callBack?: () => void;
}

/** The closed red packet with the player's prize from the jackpot's last round. */
export default class WinGetAllServerAwardRedBag extends WindowBase<Partial<JackpotPrize>> {
  declare contentPane: fui_winGetAllServerAwardRedBag;
  /**
   * Also supplies the defaults of show(). After show({ value: 5, type: 2 }), a show() without
   * arguments offers 5 and 2 again.
   */
  private _prize: JackpotPrize = { value: 0, type: 1 };

  override onConstructor(): void {
    this.contentPane = fui_winGetAllServerAwardRedBag.createInstance();
    this.use(
      new CashPacket(this, this.contentPane, {
        btn_later: this.contentPane.btn_later,
        onOpened: () => this._withdraw(),
      }),
    );
  }

  override show({
    value = this._prize.value,
    type = this._prize.type,
    callBack,
  }: Partial<JackpotPrize> = {}): void {
    super.show();
    // The callback has no such default, so one from an earlier prize is dropped here.
    this._prize = { value, type, callBack };
  }

  private _withdraw(): void {
    const { value, type, callBack } = this._prize;
    // Passes the callback on instead of calling it, because the payment isn't confirmed yet when
    // the window closes.
    AllServerAwardActiveMgr.Inst.requestGetAward(false, value, type, callBack);
    this.hide();
  }
}
