import type { Transition, UIObject } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { NewCashOutMgr } from '../../../control/game/NewCashOutMgr.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { WindowPart } from '../WindowBase.ts';

interface ScrollPane {
  effectContainer: UIObject;
  /** Stands in for the scroll until it has loaded. */
  paper: UIObject;
  unroll: Transition;
}

/** The scroll on which the withdrawals of a newcomer's day are written. It unrolls at every show. */
export class DayScroll implements WindowPart {
  private readonly _scroll: Effect;

  constructor(private readonly _pane: ScrollPane) {
    this._scroll = new Effect(_pane.effectContainer, LoadDef.SK_newcashout_juanzhou, { still: _pane.paper });
  }

  onShow(): void {
    this._pane.unroll.play();
    this._scroll.play('move', () => {
      if (this._scroll.node.loaded) this._scroll.loop('idle');
    });
  }

  onHide(): void {
    this._scroll.hide();
  }
}

export const videosToGo = (count: number) => `再看<font color='#FF3300'>${count}次</font>视频`;

/** The last check of both days. */
export function withdrawFromBalance(id: number, yuan: number): void {
  if (GameDataMgr.Inst.RedBag < yuan) Notice.show('红包余额不足,无法提现');
  else NewCashOutMgr.Inst.requestNewCashOut(id, yuan);
}
