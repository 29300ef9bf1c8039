import { fui_wincashInfo } from '../../fui/game.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';

/** The rules of the cash-out center. */
export default class WinCashOutInfo extends WindowBase {
  declare contentPane: fui_wincashInfo;

  override onConstructor(): void {
    this.contentPane = fui_wincashInfo.createInstance();
    bindRulesPage(this);
  }
}
