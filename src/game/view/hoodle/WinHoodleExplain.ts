/*
 * Shows the pinball rules window with a bar for the game's extra packet, and lets its buttons
 * close it.
 */
import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { fui_winHoodleExplain } from '../fui/game.ts';
import { closeOnAnyButton } from '../windows/shared/closeOnAnyButton.ts';
import { ExtraPacketBar } from '../windows/shared/ExtraPacketBar.ts';
import WindowBase from '../windows/WindowBase.ts';

export default class WinHoodleExplain extends WindowBase {
  declare contentPane: fui_winHoodleExplain;

  override onConstructor(): void {
    this.contentPane = fui_winHoodleExplain.createInstance();
    // The bar takes a child of `contentPane`, so the pane has to be created first.
    this.use(new ExtraPacketBar(this.contentPane.extraRed, HoodleMgr.Inst.game.extraPacket));
    closeOnAnyButton(this, { clicks: true });
  }
}
