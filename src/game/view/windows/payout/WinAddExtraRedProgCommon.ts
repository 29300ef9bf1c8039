/*
 * Opens a window whose bar shows the growth of one extra packet: `show` looks the packet up by its
 * type, and the button closes the window.
 */
import { ExtraPacket } from '../../../control/game/payout/ExtraPacket.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { fui_winAddExtraRedProgCommon } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Shows how much a video has added to the extra packet of the quiz or the sect. */
export default class WinAddExtraRedProgCommon extends WindowBase<{ type: ExtraRedType }> {
  declare contentPane: fui_winAddExtraRedProgCommon;
  private _bar!: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_winAddExtraRedProgCommon.createInstance();
    this._bar = ExtraRed.create(this.contentPane.extraRed, ExtraRedType.Meihouwang);
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(kind?: { type: ExtraRedType }): void {
    super.show();
    // Without a parameter, the type that the bar shows is used. If there is no packet for the
    // type, the window still opens and the bar stays as it is.
    const packet = ExtraPacket.of(kind?.type ?? this._bar.showType);
    if (packet) this._bar.showIncrease(packet);
  }
}
