import { native } from '../../../../engine/index.ts';
import { onTap } from '../../component/taps.ts';
import { fui_winExitGame } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Asks for confirmation when the player has pressed the phone's back key. */
export default class WinExitGame extends WindowBase {
  declare contentPane: fui_winExitGame;

  override onConstructor(): void {
    this.contentPane = fui_winExitGame.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_goonGame.onClick(this.hide, this);
    onTap(this.contentPane.btn_levelGame, () => native.exit());
  }
}
