import type { UIObject } from '../../../../ui/index.ts';
import type { CashGame } from '../../../control/game/arcade/CashGame.ts';
import { askToBind } from '../../../control/game/payout/binding.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import type { WindowClass } from '../../../control/screens.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import type WindowBase from '../WindowBase.ts';
import { PartHolder } from '../WindowBase.ts';
import { type CashDialogPane, showPayoutSuccess } from './Receipt.ts';
import { revealPrize } from './revealPrize.ts';

/**
 * Offers cash that was won in a cash game. The amount stays hidden until the player opens one of five packets. If the player
 * closes the dialog, it opens again at the next visit to the game.
 */
export class CashPrize extends PartHolder {
  private _yuan = 0;

  constructor(
    private readonly _window: WindowBase<unknown>,
    private readonly _pane: CashDialogPane & { btn_close: UIObject },
    private readonly _game: CashGame,
    /** Called when the prize is paid, before the success window opens. */
    private readonly _onPaid: (yuan: number) => void,
  ) {
    super();
    _pane.btn_GetCash.onClick(this._claim, this);
    _pane.btn_close.onClick(_window.hide, _window);
  }

  present(yuan: number): void {
    this._yuan = yuan;
    showNativeAd(this._pane.g_All);
    this._pane.reveal.play();
  }

  private _claim(): void {
    QJCommonMgr.Inst.playButton();
    if (askToBind()) return;
    this._window.hide();
    revealPrize(this._yuan, () => this._withdraw());
  }

  private _withdraw(): void {
    this._game.prizes.withdraw(yuan => {
      this._onPaid(yuan);
      showPayoutSuccess();
    });
  }
}

export function openNextPrize({ prizes }: CashGame, window: WindowClass<{ value: number }>): void {
  if (prizes.next) ViewMgr.Inst.showWindow(window, { value: prizes.next.yuan });
}
