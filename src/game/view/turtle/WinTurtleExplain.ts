/*
 * A plain window that builds its pane, ties the game's extra packet to a bar and leaves closing to
 * `closeOnAnyButton`; it needs no parameter, so the inherited `show` is enough.
 */
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { fui_winTurtleExplain } from '../fui/game.ts';
import { closeOnAnyButton } from '../windows/shared/closeOnAnyButton.ts';
import { ExtraPacketBar } from '../windows/shared/ExtraPacketBar.ts';
import WindowBase from '../windows/WindowBase.ts';

export default class WinTurtleExplain extends WindowBase {
  declare contentPane: fui_winTurtleExplain;

  override onConstructor(): void {
    this.contentPane = fui_winTurtleExplain.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, TurtleMgr.Inst.game.extraPacket));
    closeOnAnyButton(this, { clicks: true });
  }
}
