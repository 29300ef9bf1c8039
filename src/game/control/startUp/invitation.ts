import { qj_common, trace } from '../../../com/index.ts';
import { storage } from '../../../engine/index.ts';
import { DataDef } from '../../def/DataDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import type { LoginReply } from '../../model/datavo/LoginReply.ts';
import { visitorFlag } from '../../model/netvo/CSBaseNetVO.ts';
import { GameMgr } from '../game/GameMgr.ts';

const FRIEND = 0;
const BARGAIN = 5;

/** Most starts come from no invitation, which the framework tells by rejecting. */
const notInvited = () => {};

/** Accepts the invitation of the link that opened the game: to help with a bargain, or to become a disciple. */
export function acceptInvitation(login: LoginReply): void {
  const { haggle, userid } = qj_common.platform.getLaunchOptionsSync()?.query ?? {};
  if (Number(haggle) > 0) helpWithBargain(String(haggle));
  else if (userid) becomeDisciple(String(userid), login);
}

function helpWithBargain(haggle: string): void {
  const extension = visitorFlag() ? GameDef.HAGGLE_INVITE_FRIEND_VISITOR : GameDef.HAGGLE_INVITE_FRIEND;
  qj_common.tovik.invateAccept(haggle, BARGAIN, extension).catch(notInvited);
  if (!visitorFlag()) return;
  GameMgr.Inst.isTouristFromHaggleInvite = true;
  storage.set(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, haggle);
}

function becomeDisciple(master: string, login: LoginReply): void {
  qj_common.tovik.invateAccept(null, FRIEND, GameDef.INVAITE_EXTEND).then(() => {
    login.Teacher = master;
    trace('ProcessMgr::Start->绑定师傅成功', master);
  }, notInvited);
  const code = GameMgr.Inst.getInviteCode(master);
  GameMgr.Inst.bindTeacher(
    code,
    () => trace('ProcessMgr::Start->绑定好友成功', code),
    () => trace('ProcessMgr::Start->绑定好友失败', code),
  );
}
