import { CattleRules } from '../../control/game/CattleRules.ts';
import { fui_CattleHelp } from '../fui/game.ts';
import { closeOnAnyButton } from '../windows/shared/closeOnAnyButton.ts';
import { ExtraPacketBar } from '../windows/shared/ExtraPacketBar.ts';
import WindowBase from '../windows/WindowBase.ts';

export default class CattleHelp extends WindowBase {
  declare contentPane: fui_CattleHelp;

  override onConstructor(): void {
    this.contentPane = fui_CattleHelp.createInstance();
    this.use(new ExtraPacketBar(this.contentPane.extraRed, CattleRules.Inst.game.extraPacket));
    closeOnAnyButton(this, { clicks: true });
  }
}
