import { GameMgr } from '../../../control/game/GameMgr.ts';
import { fui_winPhoneNum } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

export default class WinPhoneNum extends WindowBase {
  declare contentPane: fui_winPhoneNum;

  override onConstructor(): void {
    this.contentPane = fui_winPhoneNum.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_sure.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const number = GameMgr.Inst.data.phoneNum ?? '';
    this.contentPane.t_phoneNum.text = `手机号码 : ${number.slice(0, 3)}****${number.slice(7)}`;
  }
}
