/*
 * Shows a fixed pane of the game's strategy that keeps no state and closes through the shared
 * button helper.
 */
import { fui_winGameStrategy } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

export default class WinGameStrategy extends WindowBase {
  declare contentPane: fui_winGameStrategy;

  override onConstructor(): void {
    this.contentPane = fui_winGameStrategy.createInstance();
    closeOnAnyButton(this);
  }
}
