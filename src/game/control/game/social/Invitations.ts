import { qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSAddDiscipleNetVO } from '../../../model/netvo/account.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { requestPlayerCounters } from '../cashOut/requestPlayerCounters.ts';
import { gameTime, record, store } from '../save/access.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { type Failures, type Outcomes, SingleRequest } from '../shared/SingleRequest.ts';
import { backend } from '../state/backend.ts';

const INVITE_CODE = /^[\w-]{8}$/;
const REFUSALS: Record<string, string> = {
  1: '参数错误',
  27: '用户不存在',
  32: '对方不是新用户，无法被邀请',
  33: '已经有师傅',
};

/** Invite codes, and the link between a new player and the player who has invited them. */
class Invitations {
  private _dailyInviteNewCount = 0;
  private readonly _bindRequest = new SingleRequest();
  private readonly _inviteCountRequest = new RepeatedRequest(answered =>
    requestPlayerCounters(({ DailyFriendCount }) => {
      answered();
      const count = numberOf(DailyFriendCount);
      if (count) this.dailyInviteNewCount = count;
    }),
  );

  /** How many invited friends have joined the game today. */
  get dailyInviteNewCount(): number {
    return this._dailyInviteNewCount;
  }

  set dailyInviteNewCount(count: number) {
    this._dailyInviteNewCount = count;
    EventMgr.Inst.SendEvent(EventDef.Game_DailyInviteNewChange);
  }

  resetInviteCount(): void {
    this.dailyInviteNewCount = 0;
  }

  requestInviteCount(): void {
    this._inviteCountRequest.send();
  }

  getInviteCode(openid = qj_common.tovik.openid ?? ''): string {
    return openid.slice(11, 15) + openid.slice(24, 28);
  }

  /** Links the player to the owner of an invite code. Calls neither `onBound` nor `onRefused` if no readable reply comes. */
  bindTeacher(
    code: string,
    onBound: () => void,
    onRefused: (reason: string) => void,
    lost: Failures['lost'] = '网络异常，请稍后再试',
  ): void {
    if (gameTime() - record().CreateTime > GameDef.ONEDAY) {
      onRefused('您已不是新玩家，无法提交邀请码');
      return;
    }
    if (!INVITE_CODE.test(code) || code === this.getInviteCode()) {
      onRefused('请输入正确的邀请码');
      return;
    }
    const request = CSAddDiscipleNetVO.creat(code);
    const outcomes: Outcomes = {
      paid(reply) {
        Notice.show('提交成功');
        onBound();
        if (typeof reply.Teacher === 'string') backend.serverdata.Teacher = reply.Teacher;
        store();
      },
      refused: error => onRefused(REFUSALS[Number(error)] ?? '该邀请码已被使用'),
      lost,
    };
    NetMgr.Inst.withGrowingTimeout(() => this._bindRequest.send(request, outcomes));
  }
}

export const invitations = new Invitations();
