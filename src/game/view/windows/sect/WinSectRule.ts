import { fui_winSectRule } from '../../fui/game.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';
import { SectPotBar } from './SectPotBar.ts';

export default class WinSectRule extends WindowBase {
  declare contentPane: fui_winSectRule;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winSectRule.createInstance();
    this.use(new SectPotBar(this.contentPane.extraRed));
    bindRulesPage(this, { clicks: true });
  }
}
