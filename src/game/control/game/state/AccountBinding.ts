import { parseRecord, qj_common, qj_common_def_platformtype } from '../../../../com/index.ts';
import { callSafely } from '../../../../engine/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSBindWXNetVO } from '../../../model/netvo/account.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameMgr } from '../GameMgr.ts';

const ALREADY_BOUND = 40;
/** The backend tells a bargain's id from other extensions by this offset. */
const BARGAIN_OFFSET = 100;

/** Money is paid to a messenger account, so every withdrawal first makes sure that there is one. */
export class AccountBinding {
  /** `withdraw` gets the value once the account is bound, and is not called when that fails. */
  cashOut<Value>(value: Value, withdraw: (value: Value) => void): void {
    const bind = () => this._wxLogin(() => withdraw(value));
    if (isBound() || qj_common.platform.userInfo?.openid) bind();
    else ViewMgr.Inst.showWindow(screens.WinBindWx, bind);
  }

  private _wxLogin(onBound: () => void): void {
    const { PF_WX } = qj_common_def_platformtype;
    if (GameDef.LOGINTYPE === PF_WX || isBound()) {
      onBound();
      return;
    }
    qj_common.platform.loginPlatform(PF_WX).then(
      () => (isBound() ? callSafely(onBound) : this._bindAtBackend(onBound)),
      () => Notice.show('微信登陆失败'),
    );
  }

  private _bindAtBackend(onBound: () => void): void {
    const onReply = (text: string) => {
      const reply = parseRecord(text);
      if (!reply) return;
      const error = numberOf(reply.error);
      if (error !== 0 && error !== ALREADY_BOUND) {
        Notice.show(`绑定微信失败${text}`);
        return;
      }
      GameMgr.Inst.serverdata.isBind = true;
      onBound();
    };
    const request = CSBindWXNetVO.ofHostUser(bargainExtension());
    NetMgr.Inst.sendMsg(request, this, onReply, error => Notice.show(`微信绑定失败${error}`));
  }
}

function isBound(): boolean {
  return Boolean(GameMgr.Inst.serverdata.isBind);
}

/** Tells the backend of the bargain that brought a visitor, or is 0. */
function bargainExtension(): number {
  const bargain = DataMgr.Inst.getDataByKey(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, EDataType.Number);
  return bargain ? bargain + BARGAIN_OFFSET : 0;
}
