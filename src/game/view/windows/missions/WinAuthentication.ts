/*
 * Reads a name and an identity number from two input fields, and saves them only if both pass
 * their checks. A failed check shows a notice and leaves the window open with the input intact.
 * Success saves, sends an event and closes the window.
 */
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { isFullName, isIdentityNumber } from '../../../model/datavo/identity.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winAuthentication } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/** Asks for the player's name and identity number. They are checked on the device, and saved only in masked form. */
export default class WinAuthentication extends WindowBase {
  declare contentPane: fui_winAuthentication;

  override onConstructor(): void {
    this.contentPane = fui_winAuthentication.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._checkAndSave, this);
    this.contentPane.btn_back.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const { realName } = GameMgr.Inst.data;
    // Without a saved name the status text stays as it is.
    if (realName) this.contentPane.t_status.text = `已认证：${realName}`;
  }

  override hide(): void {
    super.hide();
    // The window object is used again, so without this the next opening would still show the typed
    // data.
    this.contentPane.t_Name.text = '';
    this.contentPane.t_Number.text = '';
  }

  private _checkAndSave(): void {
    const name = this.contentPane.t_Name.text.trim();
    const code = this.contentPane.t_Number.text.trim();
    if (!isFullName(name)) Notice.show('请输入真实姓名');
    else if (!isIdentityNumber(code)) Notice.show('请输入正确的18位身份证号');
    else {
      GameDataMgr.Inst.saveRealUserInfo(name, code);
      // Sent after saving, so that listeners run when the new data is in place.
      EventMgr.Inst.SendEvent(EventDef.GAME_IDENTIFICATION);
      this.hide();
    }
  }
}
