import { qj_common, qj_common_def_platformtype } from '../../../../com/index.ts';
import { callSafely } from '../../../../engine/index.ts';
import { bargainExtId } from '../../../def/bargainExtId.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { CSBindWXNetVO } from '../../../model/netvo/account.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { backend } from '../state/backend.ts';

interface Binding {
  /** Runs after the messenger's login, before the backend has answered. */
  loggedIn?(): void;
  bound?(): void;
  /** Tells the backend of the bargain that brought a visitor. */
  tellsBargain?: boolean;
  /** A login that fails is not toasted. */
  quietLogin?: boolean;
}

const ALREADY_BOUND = 40;

/** A login takes a while and the player may tap again meanwhile. Only his last tap goes on. */
let latest: Binding | undefined;

export function isBound(): boolean {
  return Boolean(backend.serverdata.isBind);
}

/** The mini-game host binds a player without telling his name. */
export function ownName(ifUnbound: string): string {
  return qj_common.platform.userInfo?.nickName || (isBound() ? '我' : ifUnbound);
}

function isUnboundVisitor(): boolean {
  return GameDef.LOGINTYPE === qj_common_def_platformtype.PF_TOVIK && !isBound();
}

/** Logs in to the messenger and, unless the backend knows that account already, binds it. */
export function bindAccount(binding: Binding): void {
  latest = binding;
  const bound = () => {
    if (binding === latest) binding.bound?.();
  };
  const onLogin = () => {
    binding.loggedIn?.();
    if (isBound()) bound();
    else bindAtBackend(binding.tellsBargain ? bargainExtension() : 0, bound);
  };
  qj_common.platform.loginPlatform(qj_common_def_platformtype.PF_WX).then(
    () => callSafely(onLogin),
    () => {
      if (!binding.quietLogin) Notice.show('微信登陆失败');
    },
  );
}

/** True when the player has first to bind an account. He is then asked to, and taps again afterwards. */
export function askToBind({ tellsBargain = false } = {}): boolean {
  if (!isUnboundVisitor()) return false;
  const bound = () => Notice.show('绑定微信成功');
  ViewMgr.Inst.showWindow(screens.WinBindWx, () => bindAccount({ bound, tellsBargain, quietLogin: true }));
  return true;
}

function bindAtBackend(extId: number, bound: () => void): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (!reply) return;
    if (reply.error !== 0 && reply.error !== ALREADY_BOUND) {
      Notice.show(`绑定微信失败${text}`);
      return;
    }
    backend.serverdata.isBind = true;
    bound();
  };
  const onError = (error: unknown) => Notice.show(`微信绑定失败${error}`);
  NetMgr.Inst.sendMsg(CSBindWXNetVO.ofHostUser(extId), null, onReply, onError);
}

function bargainExtension(): number {
  const bargain = DataMgr.Inst.getDataByKey(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, EDataType.Number);
  return bargain ? bargainExtId(bargain) : 0;
}
