import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { MainRedMgr } from '../../../control/game/MainRedMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { fui_winCashProgress } from '../../fui/game.ts';
import WinRedCashListCommon from '../payout/WinRedCashListCommon.ts';
import { Sweep } from '../shared/Sweep.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';

/**
 * Shows how much of the lobby's red packet has been filled by watching videos. The parameter is called when the player taps the
 * button to level up.
 */
export default class WinCashProgress extends WindowBase<() => void> {
  declare contentPane: fui_winCashProgress;
  private _sweep!: Sweep;
  private _callBack?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winCashProgress.createInstance();
    this._sweep = this.use(new Sweep(this.contentPane.btn_sure.effectContainer));
    this.use(new WhileOpen(this)).on(EventDef.UI_MAINRED_UPDATE, this.refresh);
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_cashlist.onClick(this._showWithdrawals, this);
    this.contentPane.btn_sure.onClick(this._goLevelUp, this);
  }

  override show(callBack?: () => void): void {
    super.show();
    this._callBack = callBack;
    this._sweep.isOn = GameDataMgr.Inst.getSpinTableCount() < GameDef.SpinTable_MaxCount;
    qj_common.tovik.reportEvent(ReportDef.EVENT_OPEN_CASH);
    qj_common.rule_banner.show();
    this.refresh();
  }

  override refresh(): void {
    const { progress_cash, g_money, txt_tip, txt_money } = this.contentPane;
    const { getMainRedProgress: percent, getRedBagMoney: yuan } = MainRedMgr.Inst;
    progress_cash.value = percent;
    g_money.visible = txt_tip.visible = percent >= 100;
    txt_money.text = `已累计提现金额：[color=#e2340c]${yuan}元[/color]`;
  }

  private _showWithdrawals(): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_GO_CASH);
    ViewMgr.Inst.showWindow(WinRedCashListCommon, { type: ExtraRedType.levelUp });
  }

  private _goLevelUp(): void {
    this.hide();
    qj_common.tovik.reportEvent(ReportDef.EVENT_CASHLIST);
    this._callBack?.();
  }
}
