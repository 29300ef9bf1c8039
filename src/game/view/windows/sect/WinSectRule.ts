import { SectMgr } from '../../../control/game/SectMgr.ts';
import { fui_winSectRule } from '../../fui/game.ts';
import { PotBar } from '../shared/PotBar.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';

export default class WinSectRule extends WindowBase {
  declare contentPane: fui_winSectRule;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winSectRule.createInstance();
    this.use(new PotBar(this.contentPane.extraRed, SectMgr.Inst.pot));
    bindRulesPage(this, { clicks: true });
  }
}
