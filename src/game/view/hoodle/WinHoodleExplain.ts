import { HoodleMgr } from '../../control/game/HoodleMgr.ts';
import { fui_winHoodleExplain } from '../fui/game.ts';
import { PotBar } from '../windows/shared/PotBar.ts';
import { bindRulesPage } from '../windows/shared/rulesPage.ts';
import WindowBase from '../windows/WindowBase.ts';

/** How the pinball is played. */
export default class WinHoodleExplain extends WindowBase {
  declare contentPane: fui_winHoodleExplain;

  override onConstructor(): void {
    this.contentPane = fui_winHoodleExplain.createInstance();
    this.use(new PotBar(this.contentPane.extraRed, HoodleMgr.Inst.game.pot));
    bindRulesPage(this, { clicks: true });
  }
}
