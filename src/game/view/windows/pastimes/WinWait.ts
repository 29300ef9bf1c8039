/*
 * Shows a message with a native ad and closes on either button. It keeps no state and runs no
 * timer, so nothing here closes it when the wait is over.
 */
import { fui_winWait } from '../../fui/game.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';

/** Tells the player to wait for the next free coins. */
export default class WinWait extends WindowBase {
  declare contentPane: fui_winWait;

  override onConstructor(): void {
    this.contentPane = fui_winWait.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_ok.onClick(this.hide, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
  }
}
