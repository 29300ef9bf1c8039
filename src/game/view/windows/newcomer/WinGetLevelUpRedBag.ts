import { MainRedMgr } from '../../../control/game/MainRedMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { fui_winGetLevelUpRedBag } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';
import WinGetLevelUpRedBagSuccess from './WinGetLevelUpRedBagSuccess.ts';

interface FullPacket {
  /** Called once, whether the packet was paid, refused or left closed. */
  callback?: () => void;
}

/** The lobby's red packet, after the player has filled it by watching videos. Its money is paid to the player's wallet. */
export default class WinGetLevelUpRedBag extends WindowBase<FullPacket> {
  declare contentPane: fui_winGetLevelUpRedBag;
  private _callback: FullPacket['callback'];

  override onConstructor(): void {
    this.contentPane = fui_winGetLevelUpRedBag.createInstance();
    const options = {
      btn_later: this.contentPane.btn_later,
      onOpened: () => this._withdraw(),
      onPostponed: () => this._callBack(),
    };
    this.use(new CashPacket(this, this.contentPane, options));
  }

  override show(packet?: FullPacket): void {
    super.show();
    this._callback = packet?.callback ?? this._callback;
  }

  private _withdraw(): void {
    const failed = () => {
      this._callBack();
      this.hide();
    };
    MainRedMgr.Inst.withdraw(yuan => this._onPaid(yuan), failed);
  }

  private _onPaid(value: number): void {
    this._callBack();
    ViewMgr.Inst.showWindow(WinGetLevelUpRedBagSuccess, { value });
    this.hide();
  }

  private _callBack(): void {
    const callback = this._callback;
    this._callback = undefined;
    callback?.();
  }
}
