import { fui_winShareProgressStatement } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** Explains how the player's progress toward a dividend god grows. Such a god pays its owner a share of the ad income. */
export default class WinShareProgressStatement extends WindowBase {
  declare contentPane: fui_winShareProgressStatement;

  override onConstructor(): void {
    this.contentPane = fui_winShareProgressStatement.createInstance();
    closeOnAnyButton(this);
  }
}
