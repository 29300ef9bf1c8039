import { fui_winGameStrategy } from '../../fui/game.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';

/** How the game is played. */
export default class WinGameStrategy extends WindowBase {
  declare contentPane: fui_winGameStrategy;

  override onConstructor(): void {
    this.contentPane = fui_winGameStrategy.createInstance();
    bindRulesPage(this);
  }
}
