import { fui_winShareProgressStatement } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** Explains how a player gets a dividend god. */
export default class WinShareProgressStatement extends WindowBase {
  declare contentPane: fui_winShareProgressStatement;

  override onConstructor(): void {
    this.contentPane = fui_winShareProgressStatement.createInstance();
    closeOnAnyButton(this);
  }
}
