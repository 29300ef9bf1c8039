import { qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { statusOfStep } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EARLIER_FIRST_TEXT } from '../../../control/game/payout/refusals.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { onTap } from '../../component/taps.ts';
import {
  type fui_cashOutItem,
  type fui_cashoutProcessItem,
  fui_winNewPlayerCashOut,
} from '../../fui/game.ts';
import { RowAttention } from '../payout/RowAttention.ts';
import { Sweep } from '../shared/Sweep.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { inRed } from './TierTip.ts';

/**
 * The ladder of withdrawals for newer players. Checks the conditions of the next step, then lets `WinCash` send the withdrawal.
 */
export default class WinNewPlayerCashOut extends WindowBase {
  declare contentPane: fui_winNewPlayerCashOut;
  private readonly _attention = this.use(new RowAttention());
  private _markers!: fui_cashoutProcessItem[];

  override onConstructor(): void {
    const pane = fui_winNewPlayerCashOut.createInstance();
    this.contentPane = pane;
    this._markers = [
      pane.item_0,
      pane.item_1,
      pane.item_2,
      pane.item_3,
      pane.item_4,
      pane.item_5,
      pane.item_6,
    ];
    for (const marker of this._markers)
      new Effect(marker.effectContainer, LoadDef.SK_newplayercashout_hongbao, {
        placeholder: marker.still,
      }).loop();
    this.use(new Sweep(pane.effectContainer, { file: LoadDef.SK_newplayercashout_saoguang, restMs: 2000 }));
    this.use(new WhileOpen(this)).on(EventDef.UI_NEWPLAYERCASHOUT, this._update);
    pane.itemList.itemRenderer = (index, item) => this._showStep(index, item);
  }

  override onAllEvent(): void {
    onTap(this.contentPane.btn_close, () => this.hide());
  }

  override show(): void {
    qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPLAYER_CASHOUT_OPEN);
    super.show();
    this._update();
  }

  private _update(): void {
    const pane = this.contentPane;
    const { cashServerMessage, data } = GameMgr.Inst;
    const rows = ConfigMgr.Inst.GetNewPlayerCashOutConfigList();
    const drawn = data.newPlayerCashOutList.length;
    pane.tipsVisible.selectedIndex = Number(cashServerMessage.NewCashOutVideoCount10 > 0);
    pane.itemList.numItems = rows.length;
    pane.cashOutProcess.max = rows.length - 1;
    pane.cashOutProcess.value = Math.min(drawn, rows.length - 1);
    for (const [index, marker] of this._markers.entries()) {
      marker.visible = index < rows.length;
      if (rows[index]) marker.money.text = `${shownYuan(rows[index], index === drawn)}元`;
      marker.c1.selectedIndex = Number(index < drawn);
      marker.showVFX.selectedIndex = Number(index === drawn);
    }
  }

  private _showStep(index: number, item: fui_cashOutItem): void {
    const game = GameMgr.Inst;
    const step = game.newPlayerCashOutDatas[index];
    const row = step.config;
    const isDrawn = game.data.newPlayerCashOutList.includes(row.id);
    const isCurrent = index === 0 && !isDrawn;
    const condition = isCurrent || isDrawn ? game.newPlayerCashOutConditionDes(step) : EARLIER_FIRST_TEXT;
    const { isDouble, missing } = statusOfStep(row);
    item.c1.selectedIndex = Number(isCurrent);
    item.drawn.selectedIndex = Number(isDrawn);
    item.money.text = `${shownYuan(row, isCurrent)}元`;
    item.des.text = condition;
    item.des1.text = condition.replace(/\d+(?=\/)/g, inRed);

    const button = item.btn_cashOut;
    button.visible = !isDrawn;
    button.isCurrent.selectedIndex = Number(isCurrent);
    button.cashOutState.selectedIndex = Number(isCurrent && isDouble);
    const isReady = isCurrent && missing.length === 0;
    button.ready.selectedIndex = Number(isReady);
    button.setClick(() => withdrawStep(row, isCurrent));
    this._attention.highlight(button, isReady);
  }
}

/** Returns what the step has paid. If it wasn't withdrawn yet, returns what it would pay. */
function shownYuan(row: NewPlayerCashOutRow, isCurrent: boolean): number {
  if (isCurrent) return statusOfStep(row).yuan;
  return GameMgr.Inst.data.doubledSteps.includes(row.id) ? 2 * row.money : row.money;
}

function withdrawStep(row: NewPlayerCashOutRow, isCurrent: boolean): void {
  QJCommonMgr.Inst.playButton();
  const { state, tips } = isCurrent
    ? GameMgr.Inst.checkCondition(row)
    : { state: 0, tips: EARLIER_FIRST_TEXT };
  if (state === 0) {
    Notice.show(tips);
    return;
  }
  row.newplayer = true;
  EventMgr.Inst.SendEvent(EventDef.Game_SendCashOut, [row, state === 2]);
}
