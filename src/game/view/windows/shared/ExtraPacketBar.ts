import type { ExtraPacket } from '../../../control/game/payout/ExtraPacket.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';
import type { WindowPart } from '../WindowBase.ts';

/**
 * Shows how much money is in a feature's own red packet, which fills up with videos. If `refreshes` is set, asks the backend
 * for the amount whenever the window opens.
 */
export class ExtraPacketBar implements WindowPart {
  private readonly _bar: ExtraRed;

  constructor(
    view: fui_extraRed,
    private readonly _packet: ExtraPacket,
    private readonly _options = { refreshes: false },
  ) {
    this._bar = ExtraRed.create(view, _packet.kind);
  }

  onShow(): void {
    this._bar.show(this._packet);
    if (this._options.refreshes) this._packet.refresh(() => this._bar.show(this._packet));
  }
}
