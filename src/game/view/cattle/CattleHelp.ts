import { CattleRules } from '../../control/game/CattleRules.ts';
import { fui_CattleHelp } from '../fui/game.ts';
import { PotBar } from '../windows/shared/PotBar.ts';
import { bindRulesPage } from '../windows/shared/rulesPage.ts';
import WindowBase from '../windows/WindowBase.ts';

export default class CattleHelp extends WindowBase {
  declare contentPane: fui_CattleHelp;

  override onConstructor(): void {
    this.contentPane = fui_CattleHelp.createInstance();
    this.use(new PotBar(this.contentPane.extraRed, CattleRules.Inst.game.pot));
    bindRulesPage(this, { clicks: true });
  }
}
