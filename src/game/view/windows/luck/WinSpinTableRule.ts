/*
 * Builds the window with the wheel's rules and leaves its closing to `closeOnAnyButton`, so it
 * needs no handlers itself.
 */
import { fui_winSpinTableRule } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

export default class WinSpinTableRule extends WindowBase {
  declare contentPane: fui_winSpinTableRule;

  override onConstructor(): void {
    this.contentPane = fui_winSpinTableRule.createInstance();
    closeOnAnyButton(this);
  }
}
