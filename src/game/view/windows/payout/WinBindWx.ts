import { fui_winBindWx } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Asks whether to bind the messenger account. The parameter is the function that binds the account if the player agrees. */
export default class WinBindWx extends WindowBase<() => void> {
  declare contentPane: fui_winBindWx;
  private _bind?: () => void;

  override onConstructor(): void {
    this.contentPane = fui_winBindWx.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_go.onClick(this._agree, this);
    this.contentPane.btn_no.onClick(this.hide, this);
  }

  override show(bind?: () => void): void {
    super.show();
    this._bind = bind;
  }

  private _agree(): void {
    this._bind?.();
    this.hide();
  }
}
