import { fui_winIncomeStatement } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** Explains where the dividends come from. */
export default class WinIncomeStatement extends WindowBase {
  declare contentPane: fui_winIncomeStatement;

  override onConstructor(): void {
    this.contentPane = fui_winIncomeStatement.createInstance();
    closeOnAnyButton(this);
  }
}
