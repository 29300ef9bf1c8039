/*
 * A thin shell around `TryGranted`, which gets the pane once and the kind of extra red packet at
 * each opening.
 */
import { ExtraRedType } from '../../def/ExtraRedType.ts';
import { fui_winTurtleHasGetCount } from '../fui/game.ts';
import { TryGranted } from '../windows/arcade/TryGranted.ts';
import WindowBase from '../windows/WindowBase.ts';

/** Tells the player that they have one more try of turtle tower. */
export default class WinTurtleHasGetCount extends WindowBase {
  declare contentPane: fui_winTurtleHasGetCount;
  private _granted!: TryGranted;

  override onConstructor(): void {
    this.contentPane = fui_winTurtleHasGetCount.createInstance();
    // Not passed to `use` here, so `show` drives it through `present`.
    this._granted = new TryGranted(this, this.contentPane);
  }

  override show(): void {
    super.show();
    this._granted.present(ExtraRedType.Diewugui);
  }
}
