import { fui_winHowToLevelUp } from '../../fui/game.ts';
import { closeOnAnyButton } from '../shared/closeOnAnyButton.ts';
import WindowBase from '../WindowBase.ts';

/** Explains where the player gets the coins for the next level. */
export default class WinHowToLevelUp extends WindowBase {
  declare contentPane: fui_winHowToLevelUp;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winHowToLevelUp.createInstance();
    closeOnAnyButton(this, { clicks: true });
  }
}
