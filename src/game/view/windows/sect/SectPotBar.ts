import { SectMgr } from '../../../control/game/SectMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

/** The bar of the sect's extra red packet. Every show draws what is known; with `asks` the backend is asked too. */
export class SectPotBar implements WindowPart {
  private readonly _bar: ExtraRed;
  private readonly _asks: boolean;

  constructor(view: fui_extraRed, { asks = false } = {}) {
    this._bar = ExtraRed.create(view, ExtraRedType.Zongmen);
    this._asks = asks;
  }

  onShow(): void {
    const { pot } = SectMgr.Inst;
    this._bar.show(pot);
    if (this._asks) pot.refresh(() => this._bar.show(pot));
  }
}
