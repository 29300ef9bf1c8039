import type { UIObject } from '../../../../ui/index.ts';
import { ExtraPacket } from '../../../control/game/payout/ExtraPacket.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import type { fui_extraRed } from '../../fui/game.ts';

/** In px above the center of the stage. Red packets fly to the progress bar from there. */
const PACKETS_START_ABOVE_CENTER = 300;

/** Tells the player that they can play once more, and that the video has added money to the game's red packet. */
export class TryGranted {
  private readonly _extraRed: ExtraRed;

  constructor(window: { hide(): void }, pane: { btn_sure: UIObject; extraRed: fui_extraRed }) {
    this._extraRed = ExtraRed.create(pane.extraRed, ExtraRedType.Tanqiu);
    pane.btn_sure.onClick(window.hide, window);
  }

  present(kind: ExtraRedType): void {
    const packet = ExtraPacket.of(kind);
    this._extraRed.showType = kind;
    if (packet) this._extraRed.showIncrease(packet, PACKETS_START_ABOVE_CENTER);
  }
}
