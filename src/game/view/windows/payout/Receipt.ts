import type { TextField, Transition, UIObject } from '../../../../ui/index.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { Notice } from '../../component/Notice.ts';
import { paidText } from '../../component/wording.ts';
import WinGetCashSuccess from '../reward/WinGetCashSuccess.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import type WindowBase from '../WindowBase.ts';
import { PartHolder } from '../WindowBase.ts';

/** A panel made with `cashDialog` in `resources/ui/components/payout/cashDialog.ts`. */
export interface CashDialogPane {
  t_number: TextField;
  btn_GetCash: UIObject;
  g_All: UIObject;
  reveal: Transition;
}

/** Shows the toast and the window that confirm a withdrawal. Call this when the backend has paid. */
export function showPayoutSuccess(toast = '提现成功'): void {
  Notice.showNearTop(toast);
  ViewMgr.Inst.showWindow(WinGetCashSuccess);
}

/** Shows an amount that the backend has paid. When the player closes the window, the success window follows. */
export class Receipt extends PartHolder {
  private _isPresented = false;

  constructor(
    window: WindowBase<unknown>,
    private readonly _pane: CashDialogPane,
  ) {
    super();
    _pane.btn_GetCash.onClick(window.hide, window);
  }

  present(yuan?: number): void {
    const pane = this._pane;
    this._isPresented = true;
    showNativeAd(pane.g_All);
    if (yuan !== undefined && yuan >= 0) pane.t_number.text = paidText(yuan);
    pane.reveal.play();
  }

  override onHide(): void {
    super.onHide();
    if (!this._isPresented) return;
    this._isPresented = false;
    showPayoutSuccess();
  }
}
