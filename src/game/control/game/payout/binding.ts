import { qj_common, qj_common_def_platformtype } from '../../../../com/index.ts';
import { callSafely } from '../../../../engine/index.ts';
import { bargainExtId } from '../../../def/bargainExtId.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { CSBindWXNetVO } from '../../../model/netvo/account.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import { LONG_TIMEOUT_MS, NetMgr } from '../../NetMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { backend } from '../state/backend.ts';

interface Binding {
  /** Runs right after the player's login to the messenger. */
  onLogin?(): void;
  /** Runs when the backend has linked the messenger account to the player. */
  onBound?(): void;
  /** If a bargain's link has opened the game, also sends the number of that bargain to the backend. */
  tellsBargain?: boolean;
  hidesLoginFailure?: boolean;
}

const ALREADY_BOUND_ERROR = 40;

/** The latest call of `logInAndBind`. If the player taps again during a login, the earlier call's `onBound` never runs. */
let latestBinding: Binding | undefined;

/** Whether the player has a messenger account, to which money can be paid. Only visitors have to bind one first. */
export function isBound(): boolean {
  return GameDef.LOGINTYPE !== qj_common_def_platformtype.PF_TOVIK || Boolean(backend.serverdata.isBind);
}

/**
 * Returns the player's nickname. If it is unknown, returns "我" (me), or `ifUnbound` for players without a messenger account.
 */
export function ownName(ifUnbound: string): string {
  return qj_common.platform.userInfo?.nickName || (isBound() ? '我' : ifUnbound);
}

/** Logs in to the messenger. If the backend hasn't linked the messenger account to the player yet, asks it to do so. */
export function logInAndBind(binding: Binding): void {
  latestBinding = binding;
  const onBound = () => {
    if (binding === latestBinding) binding.onBound?.();
  };
  const onLogin = () => {
    binding.onLogin?.();
    if (isBound()) onBound();
    else bindAtBackend(binding.tellsBargain ? extIdOfInvitingBargain() : 0, onBound);
  };
  qj_common.platform.loginPlatform(qj_common_def_platformtype.PF_WX).then(
    () => callSafely(onLogin),
    () => {
      if (!binding.hidesLoginFailure) Notice.show('微信登陆失败');
    },
  );
}

/**
 * If the player must link a messenger account first, asks them to do so and returns true. They have to tap again afterwards.
 */
export function askToBind({ tellsBargain = false } = {}): boolean {
  if (isBound()) return false;
  const onBound = () => Notice.show('绑定微信成功');
  ViewMgr.Inst.showWindow(screens.WinBindWx, () =>
    logInAndBind({ onBound, tellsBargain, hidesLoginFailure: true }),
  );
  return true;
}

function bindAtBackend(extId: number, onBound: () => void): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (!reply) return;
    if (reply.error !== 0 && reply.error !== ALREADY_BOUND_ERROR) {
      Notice.show(`绑定微信失败${text}`);
      return;
    }
    backend.serverdata.isBind = true;
    onBound();
  };
  const onError = (error: unknown) => Notice.show(`微信绑定失败${error}`);
  NetMgr.Inst.withGrowingTimeout(
    () => NetMgr.Inst.sendMsg(CSBindWXNetVO.ofHostUser(extId), null, onReply, onError),
    LONG_TIMEOUT_MS,
  );
}

function extIdOfInvitingBargain(): number {
  const bargain = DataMgr.Inst.getDataByKey(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, EDataType.Number);
  return bargain ? bargainExtId(bargain) : 0;
}
