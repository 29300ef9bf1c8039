import { isRecord, parseRecord } from '../../../../../com/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { NetMgr } from '../../../../control/NetMgr.ts';
import { nameOf } from '../../../../model/datavo/nameOf.ts';
import { CSGetPlayerShowVO } from '../../../../model/netvo/account.ts';
import { Notice } from '../../../component/Notice.ts';
import { fui_winShortId } from '../../../fui/game.ts';
import WindowBase from '../../WindowBase.ts';

interface InviterCode {
  /** Called when the backend has accepted the code. */
  callFunc?: () => void;
}

/**
 * Lets the player enter the invite code of the friend who invited them. If the player has already done so, shows that friend.
 */
export default class WinShortId extends WindowBase<InviterCode> {
  declare contentPane: fui_winShortId;
  private _callFunc?: () => void;
  private _isInviterKnown = false;

  override onConstructor(): void {
    this.contentPane = fui_winShortId.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_sure.onClick(this.hide, this);
    this.contentPane.btn_submit.onClick(this._bindInviter, this);
  }

  override show(entry?: InviterCode): void {
    super.show();
    const master = GameMgr.Inst.serverdata.Teacher;
    this._callFunc = entry?.callFunc;
    this.contentPane.c1.selectedPage = master ? 'bound' : 'entering';
    if (!master || this._isInviterKnown) return;
    NetMgr.Inst.sendMsg(CSGetPlayerShowVO.creat(master), this, text => this._showInviter(master, text));
  }

  private _showInviter(openid: string, text: string): void {
    const entries = parseRecord(text)?.Data;
    const master: unknown = Array.isArray(entries) && entries[0];
    if (!isRecord(master)) return;
    this._isInviterKnown = true;
    this.contentPane.txt_name.text = nameOf(master.nickName);
    this.contentPane.txt_shortid.text = GameMgr.Inst.getInviteCode(openid);
  }

  private _bindInviter(): void {
    const accepted = () => {
      this.hide();
      this._callFunc?.();
    };
    GameMgr.Inst.bindTeacher(this.contentPane.txt_input.text, accepted, reason => Notice.show(reason));
  }
}
