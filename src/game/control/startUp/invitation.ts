import { isRecord, qj_common, trace } from '../../../com/index.ts';
import { storage } from '../../../engine/index.ts';
import { DataDef } from '../../def/DataDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { visitorFlag } from '../../model/netvo/CSBaseNetVO.ts';
import { GameMgr } from '../game/GameMgr.ts';
import { Line, Question } from '../game/shared/Question.ts';

const FRIEND = 0;
const BARGAIN = 5;

/** The friend service's. */
const invitations = new Line();

/** Accepts the invitation of the link that opened the game: to help with a bargain, or to become a disciple. */
export function acceptInvitation(): void {
  const { haggle, userid } = qj_common.platform.getLaunchOptionsSync()?.query ?? {};
  if (Number(haggle) > 0) helpWithBargain(String(haggle));
  else if (userid) becomeDisciple(String(userid));
}

function helpWithBargain(haggle: string): void {
  const extension = visitorFlag() ? GameDef.HAGGLE_INVITE_FRIEND_VISITOR : GameDef.HAGGLE_INVITE_FRIEND;
  accept(haggle, BARGAIN, extension);
  if (!visitorFlag()) return;
  GameMgr.Inst.isTouristFromHaggleInvite = true;
  storage.set(DataDef.HAGGLE_TOURIST_HAGGLE_INVITE_DATA, haggle);
}

function becomeDisciple(master: string): void {
  accept(null, FRIEND, GameDef.INVAITE_EXTEND, () => {
    GameMgr.Inst.serverdata.Teacher = master;
    trace('ProcessMgr::Start->绑定师傅成功', master);
  });
  const code = GameMgr.Inst.getInviteCode(master);
  const bond = new Question(answered => {
    const told = (outcome: string) => () => {
      answered();
      trace('ProcessMgr::Start->绑定好友', outcome, code);
    };
    GameMgr.Inst.bindTeacher(code, told('成功'), told('失败'), () => {});
  });
  bond.ask();
}

/** The link comes only once, so a request that nobody has heard is repeated. */
function accept(param: string | null, type: number, extension: string, accepted?: () => void): void {
  const question = new Question(answered => {
    const onFailure = (reason: unknown) => {
      // Without a reason there was no invitation, or an empty answer; a refusal names its error.
      if (!reason || (isRecord(reason) && 'error' in reason)) answered();
    };
    qj_common.tovik.invateAccept(param, type, extension).then(() => {
      answered();
      accepted?.();
    }, onFailure);
  }, invitations);
  question.ask();
}
