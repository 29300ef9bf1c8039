import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { fui_winTurtleTimeOver } from '../fui/game.ts';
import { ExtraPacketBar } from '../windows/shared/ExtraPacketBar.ts';
import WindowBase from '../windows/WindowBase.ts';

/** Opens when the player hasn't dropped the next turtle in time. The game ends without an award. */
export default class WinTurtleTimeOver extends WindowBase {
  declare contentPane: fui_winTurtleTimeOver;

  override onConstructor(): void {
    this.contentPane = fui_winTurtleTimeOver.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, TurtleMgr.Inst.game.extraPacket));
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
  }
}
