/*
 * Fills a small window with two things, the bound phone number and the progress of the red packet,
 * each time it is shown. Both buttons just close it.
 */
import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { fui_SuperRewardPhoneNum } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

interface BoundPhone {
  phoneNum: string;
  /** The yuan in the red packet that the jackpot's videos fill. */
  red: number;
}

/** Shows the phone number that the player has already bound. */
export default class WinAllServerAwardBinded extends WindowBase<BoundPhone> {
  declare contentPane: fui_SuperRewardPhoneNum;
  private _bar!: ExtraRed;

  override onConstructor(): void {
    this.contentPane = fui_SuperRewardPhoneNum.createInstance();
    this._bar = ExtraRed.create(this.contentPane.extraRed, ExtraRedType.Wanyuan);
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this.hide, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show({ phoneNum, red }: BoundPhone): void {
    super.show();
    // The label is filled only while it is empty. Once it has text, later calls of show() neither
    // change it nor call setPhoneNumber() again. The text is what setPhoneNumber() returns, not
    // `phoneNum` itself.
    this.contentPane.t_phoneNum.text ||= AllServerAwardActiveMgr.Inst.setPhoneNumber(phoneNum);
    // The bar has no old amount to start from here, unlike in the window for a new ticket.
    this._bar.updateProgress(red, GameDef.ExtraRedMax);
  }
}
