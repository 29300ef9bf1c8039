/*
 * Runs a form with two steps: the player requests a code, then confirms the number and the code
 * together. Both steps check the input here before they wait for the text message service, whose
 * verdict is undefined if no usable reply came. After a code has been sent, the countdown controls
 * the request button. Only a verdict with `isDone` leads on to locking the fields, storing the
 * number and sending the event about it.
 */
import { qj_common } from '../../../../com/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { AllServerAwardActiveMgr } from '../../../control/game/AllServerAwardActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { PhoneAsker } from '../../../def/PhoneAsker.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { ExtraRed } from '../../component/ExtraRed.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winBindPhone } from '../../fui/game.ts';
import { Countdown } from '../shared/Countdown.ts';
import WindowBase from '../WindowBase.ts';
import { checkCode, isMobileNumber, isSixDigitCode, sendCodeTo } from './textMessages.ts';

const RESEND_AFTER_MS = 59_000;
const WRONG_CODE_TEXT = '请输入正确的验证码';

/**
 * Binds a phone number after checking a code from a text message. `show` gets a value of `PhoneAsker`, which says where the
 * window was opened.
 */
export default class WinBindPhone extends WindowBase<string> {
  declare contentPane: fui_winBindPhone;
  private readonly _resend = new Countdown(left => this._showResendTime(left));
  private _extraRed!: ExtraRed;
  private _scene = '';
  /**
   * True while a code is being checked, so that a second tap on the confirm button doesn't start
   * another check.
   */
  private _isChecking = false;

  override onConstructor(): void {
    this.contentPane = fui_winBindPhone.createInstance();
    this._extraRed = ExtraRed.create(this.contentPane.extraRed, ExtraRedType.Wanyuan);
  }

  override onAllEvent(): void {
    this.contentPane.btn_getCode.onClick(this._requestCode, this);
    this.contentPane.btn_sure.onClick(this._confirm, this);
    this.contentPane.btn_close.onClick(this.hide, this);
  }

  override show(scene = ''): void {
    super.show();
    const { c1, extraState } = this.contentPane;
    this._scene = scene;
    qj_common.tovik.reportEvent(ReportDef.EVENT_BINDPHONE_OPEN, scene);
    // Both controllers get the same page: 1 if the window was opened from the jackpot, otherwise
    // 0.
    c1.selectedIndex = extraState.selectedIndex = Number(scene === PhoneAsker.jackpot);
    const money = AllServerAwardActiveMgr.Inst.allSerAwardPlayerData?.worthyMoney ?? 0;
    this._extraRed.updateProgress(money, GameDef.ExtraRedMax);
  }

  private _readNumber(): string | undefined {
    const mobile = this.contentPane.t_phone.text;
    if (isMobileNumber(mobile)) return mobile;
    Notice.show('请输入正确的手机号码');
    return undefined;
  }

  private async _requestCode(): Promise<void> {
    const mobile = this._readNumber();
    if (!mobile) return;
    const button = this.contentPane.btn_getCode;
    // Block the button before waiting, so that a second tap can't order another message. After
    // success it stays blocked until the countdown reports 0. After a refusal or a failure it is
    // released below.
    button.touchable = false;
    qj_common.tovik.reportEvent(ReportDef.EVENT_BINDPHONE_GETCODE, this._scene);
    const verdict = await sendCodeTo(mobile);
    if (verdict?.isDone) {
      qj_common.platform.showToast('验证码已发送');
      this._resend.from(RESEND_AFTER_MS);
      return;
    }
    button.touchable = true;
    Notice.show(verdict?.message || '网络异常，请稍后再试');
  }

  private _showResendTime(leftMs: number): void {
    const button = this.contentPane.btn_getCode;
    button.touchable = leftMs === 0;
    button.state.selectedIndex = Number(leftMs > 0);
    // One second is added, so with 59,000 ms left the label reads 60s. At 0 the normal label
    // returns, and the button can be tapped again.
    button.t_getcode.text = leftMs ? `${leftMs / 1000 + 1}s后获取` : '获取验证码';
  }

  private async _confirm(): Promise<void> {
    const mobile = this._readNumber();
    const code = this.contentPane.t_code.text;
    if (!mobile || this._isChecking) return;
    if (!isSixDigitCode(code)) {
      Notice.show(WRONG_CODE_TEXT);
      return;
    }
    this._isChecking = true;
    // A failed request gives undefined here instead of an exception, so the flag is reset in that
    // case too and the player can try again.
    const verdict = await checkCode(mobile, code);
    this._isChecking = false;
    // Bind the number that was checked. The player could have changed the text field in the meantime.
    if (verdict?.isDone) this._saveVerifiedPhone(mobile);
    else Notice.show(verdict ? WRONG_CODE_TEXT : '网络异常，请稍后再试');
  }

  private _saveVerifiedPhone(mobile: string): void {
    const { t_phone, t_code } = this.contentPane;
    t_phone.text = mobile;
    t_phone.touchable = t_code.touchable = false;
    GameDataMgr.Inst.saveUserPhone(mobile);
    Notice.show('绑定成功');
    const masked = AllServerAwardActiveMgr.Inst.setPhoneNumber(mobile);
    qj_common.tovik.reportEvent(ReportDef.EVENT_BINDPHONE_SUC, this._scene, masked);
    EventMgr.Inst.SendEvent(EventDef.GAME_PHONENUM);
    // The player can close the window during the check. The number is bound even then, so hide the
    // window only if it is still open.
    if (!this.isHide) this.hide();
  }
}
