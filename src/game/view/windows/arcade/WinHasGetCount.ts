/*
 * Names the game in the congratulation and hands the same kind to the shared part, which sets up
 * the red packet bar to match. Opened without arguments, it speaks of pinball.
 */
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { fui_winHasGetCount } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';
import { TryGranted } from './TryGranted.ts';

interface GrantedTry {
  showType?: ExtraRedType.Tanqiu | ExtraRedType.Cattle;
}

/** Tells the player that they have one more try of pinball or cattle lasso. */
export default class WinHasGetCount extends WindowBase<GrantedTry> {
  declare contentPane: fui_winHasGetCount;
  private _granted!: TryGranted;

  override onConstructor(): void {
    this.contentPane = fui_winHasGetCount.createInstance();
    // Needs the finished pane, so it can't be a field initializer. `show` relies on it.
    this._granted = new TryGranted(this, this.contentPane);
  }

  override show({ showType = ExtraRedType.Tanqiu }: GrantedTry = {}): void {
    super.show();
    const game = showType === ExtraRedType.Cattle ? '套牛' : '弹球';
    this.contentPane.t_words.text = `恭喜你！${game}次数[color=#ff0000]+1[/color]`;
    this._granted.present(showType);
  }
}
