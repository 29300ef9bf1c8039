import { logInAndBind } from '../../../../control/game/payout/binding.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import { fui_winHaggleWX } from '../../../fui/game.ts';
import WindowBase from '../../WindowBase.ts';

/** Asks new players to bind their messenger account if they came through a friend's link to a bargain. */
export default class WinHaggleWX extends WindowBase {
  declare contentPane: fui_winHaggleWX;
  override showbanner = false;

  override onConstructor(): void {
    this.contentPane = fui_winHaggleWX.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.n73.onClick(this._bindMessengerAccount, this);
    onTap(this.contentPane.n74, () => this.hide());
  }

  private _bindMessengerAccount(): void {
    const bound = () => {
      Notice.show('绑定微信成功');
      this.hide();
    };
    QJCommonMgr.Inst.playButton();
    logInAndBind({ onBound: bound, tellsBargain: true });
  }
}
