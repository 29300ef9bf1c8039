import { isRecord, qj_common, qj_common_def_event, trace } from '../../../com/index.ts';
import { storage } from '../../../engine/index.ts';
import { DataDef } from '../../def/DataDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { visitorFlag } from '../../model/netvo/CSBaseNetVO.ts';
import { RepeatedRequest, RetryQueue } from '../game/shared/RepeatedRequest.ts';
import { bargaining } from '../game/social/Bargaining.ts';
import { invitations } from '../game/social/Invitations.ts';
import { backend } from '../game/state/backend.ts';

const FRIEND_TYPE = 0;
const BARGAIN_TYPE = 5;

const friendQueue = new RetryQueue();

/**
 * If a friend's link has opened the game, accepts the invitation in it. The player helps with the friend's bargain, or becomes
 * the friend's disciple.
 */
export function acceptInvitation(): void {
  const { haggle, userid } = qj_common.platform.getLaunchOptionsSync()?.query ?? {};
  if (Number(haggle) > 0) helpWithBargain(String(haggle));
  else if (userid) becomeDisciple(String(userid));
}

/** Also accepts invitations whose link opens the game while it is running. Only the messenger reports such links. */
export function acceptLaterInvitations(): void {
  qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONSHOW, null, ([options]) => {
    if (isRecord(options) && isRecord(options.query) && options.query.userid) acceptInvitation();
  });
}

function helpWithBargain(haggle: string): void {
  const extension = visitorFlag() ? GameDef.HAGGLE_INVITE_FRIEND_VISITOR : GameDef.HAGGLE_INVITE_FRIEND;
  sendAcceptance(haggle, BARGAIN_TYPE, extension);
  if (!visitorFlag()) return;
  bargaining.isTouristFromHaggleInvite = true;
  storage.set(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, haggle);
}

function becomeDisciple(master: string): void {
  sendAcceptance(null, FRIEND_TYPE, GameDef.INVAITE_EXTEND, () => {
    backend.serverdata.Teacher = master;
    trace('ProcessMgr::Start->绑定师傅成功', master);
  });
  const code = invitations.getInviteCode(master);
  const request = new RepeatedRequest(answered => {
    const finish = (outcome: string) => () => {
      answered();
      trace('ProcessMgr::Start->绑定好友', outcome, code);
    };
    invitations.bindTeacher(code, finish('成功'), finish('失败'), () => {});
  });
  request.send();
}

/**
 * Accepts the invitation at the friend service. Retries until the service replies, because the next start of the game no longer
 * knows the link.
 */
function sendAcceptance(param: string | null, type: number, extension: string, accepted?: () => void): void {
  const request = new RepeatedRequest(answered => {
    const onFailure = (reason: unknown) => {
      // Don't retry if there was no invitation or an empty reply (no `reason`), or if the service has refused (`error`).
      if (!reason || (isRecord(reason) && 'error' in reason)) answered();
    };
    qj_common.tovik.invateAccept(param, type, extension).then(() => {
      answered();
      accepted?.();
    }, onFailure);
  }, friendQueue);
  request.send();
}
