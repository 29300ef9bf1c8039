/*
 * Creates the pane for the rules, then passes the window to the shared `bindRulesPage`; it adds no
 * logic of its own.
 */
import { fui_winGetIphonePop_Rule } from '../../fui/game.ts';
import { bindRulesPage } from '../shared/rulesPage.ts';
import WindowBase from '../WindowBase.ts';

/** The rules of the phone lottery. */
export default class WinGetIphonePop_Rule extends WindowBase {
  declare contentPane: fui_winGetIphonePop_Rule;

  override onConstructor(): void {
    this.contentPane = fui_winGetIphonePop_Rule.createInstance();
    bindRulesPage(this);
  }
}
