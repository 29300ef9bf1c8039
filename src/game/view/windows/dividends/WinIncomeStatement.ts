import { fui_winIncomeStatement } from '../../fui/game.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';

/** Where the dividends come from. */
export default class WinIncomeStatement extends WindowBase {
  declare contentPane: fui_winIncomeStatement;

  override onConstructor(): void {
    this.contentPane = fui_winIncomeStatement.createInstance();
    bindRulesPage(this);
  }
}
