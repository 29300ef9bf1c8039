import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { fui_winTurtleExplain } from '../fui/game.ts';
import { PotBar } from '../windows/shared/PotBar.ts';
import { bindRulesPage } from '../windows/shared/rulesPage.ts';
import WindowBase from '../windows/WindowBase.ts';

export default class WinTurtleExplain extends WindowBase {
  declare contentPane: fui_winTurtleExplain;

  override onConstructor(): void {
    this.contentPane = fui_winTurtleExplain.createInstance();
    this.use(new PotBar(this.contentPane.extraRed, TurtleMgr.Inst.game.pot));
    bindRulesPage(this, { clicks: true });
  }
}
