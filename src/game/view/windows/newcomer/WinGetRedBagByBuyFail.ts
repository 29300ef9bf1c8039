import { qj_common } from '../../../../com/index.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { fui_winGetRedBagByBuyFail } from '../../fui/game.ts';
import { CashPacket } from '../payout/CashPacket.ts';
import WindowBase from '../WindowBase.ts';
import WinGetRedBagCashByBuyFail from './WinGetRedBagCashByBuyFail.ts';

interface Consolation {
  /** In yuan. */
  redBagValue: number;
  /** Called when the player opens the packet. */
  callBack?: () => void;
}

/** A closed red packet that consoles a player on the top level, whose attempt to buy another level has failed. */
export default class WinGetRedBagByBuyFail extends WindowBase<Consolation> {
  declare contentPane: fui_winGetRedBagByBuyFail;
  private _packet!: Consolation;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBagByBuyFail.createInstance();
    this.use(new CashPacket(this, this.contentPane, { onOpened: () => this._showAmount() }));
  }

  override show(packet?: Consolation): void {
    super.show();
    if (!this.checkParamOrClose(packet, packet?.redBagValue, 'WinGetRedBagByBuyFail')) return;
    this._packet = packet;
    qj_common.rule_banner.show();
  }

  private _showAmount(): void {
    this.hide();
    this._packet.callBack?.();
    ViewMgr.Inst.showWindow(WinGetRedBagCashByBuyFail, { value: this._packet.redBagValue });
  }
}
