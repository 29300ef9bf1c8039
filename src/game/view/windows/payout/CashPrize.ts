import type { UIObject } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { askToBind } from '../../../control/game/payout/binding.ts';
import { Draw } from '../../../control/game/payout/Draw.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import type { ExtraRedType } from '../../../def/ExtraRedType.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { NativeAd } from '../shared/NativeAd.ts';
import type WindowBase from '../WindowBase.ts';
import { PartHolder } from '../WindowBase.ts';
import { announcePayout, type CashDialogPane } from './Receipt.ts';
import { revealPrize } from './revealPrize.ts';

interface PrizeRules {
  /** The list of withdrawals in which it is noted. */
  kind: ExtraRedType;
  request(): CSBaseNetVO;
  paid?(yuan: number): void;
}

/** Cash won in a game. The dialog keeps the amount to itself: the five packets tell it. */
export class CashPrize extends PartHolder {
  private readonly _ad = this.use(new NativeAd());
  private readonly _draw = new Draw();
  private _yuan = 0;

  constructor(
    private readonly _window: WindowBase<unknown>,
    private readonly _pane: CashDialogPane & { btn_close: UIObject },
    private readonly _rules: PrizeRules,
  ) {
    super();
    _pane.btn_GetCash.onClick(this._claim, this);
    _pane.btn_close.onClick(_window.hide, _window);
  }

  present(yuan: number): void {
    this._yuan = yuan;
    this._ad.showUnder(this._pane.g_All);
    this._pane.reveal.play();
  }

  private _claim(): void {
    QJCommonMgr.Inst.playButton();
    if (askToBind()) return;
    const yuan = this._yuan;
    this._window.hide();
    revealPrize(yuan, () => this._withdraw(yuan));
  }

  private _withdraw(yuan: number): void {
    const { kind, request, paid } = this._rules;
    this._draw.send(request(), {
      paid() {
        announcePayout();
        GameDataMgr.Inst.AddOtherRedBagCashRecord(kind, yuan);
        paid?.(yuan);
      },
      refused: '提现失败',
    });
  }
}
