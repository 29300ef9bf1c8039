import type { ExtraPacket } from '../../../control/game/payout/ExtraPacket.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

/** The bar of a feature's extra red packet. Every show draws what is known; with `asks` the backend is asked too. */
export class PotBar implements WindowPart {
  private readonly _bar: ExtraRed;

  constructor(
    view: fui_extraRed,
    private readonly _pot: ExtraPacket,
    private readonly _manner = { asks: false },
  ) {
    this._bar = ExtraRed.create(view, _pot.kind);
  }

  onShow(): void {
    this._bar.show(this._pot);
    if (this._manner.asks) this._pot.refresh(() => this._bar.show(this._pot));
  }
}
