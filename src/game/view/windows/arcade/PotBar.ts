import type { ExtraPot } from '../../../control/game/payout/ExtraPot.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

/** The bar of a game's extra red packet, in a window that shows it as it stands. */
export class PotBar implements WindowPart {
  private readonly _bar: ExtraRed;

  constructor(
    view: fui_extraRed,
    private readonly _pot: ExtraPot,
  ) {
    this._bar = ExtraRed.create(view, _pot.kind);
  }

  onShow(): void {
    this._bar.show(this._pot);
  }
}
