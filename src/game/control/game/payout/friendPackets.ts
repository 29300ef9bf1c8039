import { isRecord, qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { FRIEND_STAGES, type FriendStage, PAID_TAG } from '../../../def/friendStages.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { type DiscipleData, readDisciple } from '../../../model/datavo/DiscipleData.ts';
import { CSGetPlayerShow2VO } from '../../../model/netvo/account.ts';
import { CSRedBagDrawNetVO } from '../../../model/netvo/cashOut.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { gameTime, record, upload } from '../save/access.ts';
import { fetchReply } from '../shared/fetchReply.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';
import { PendingRequests } from './PendingRequests.ts';
import { showPaidNotice } from './requests.ts';

const withdrawals = new PendingRequests('friend', {
  check: ({ id, friend }, onOutcome, lost) =>
    requestFriends(friends => onOutcome(friends?.find(({ openId }) => openId === friend)?.drawn[id]), lost),
  onSuccess(packet, isInBackground) {
    const { friend, yuan } = packet;
    const data = record();
    data.currency.RedBaged += yuan;
    data.friendcashlog ??= [];
    data.friendcashlog.push({ timestamp: gameTime(), money: yuan });
    upload();
    EventMgr.Inst.SendEvent(EventDef.Game_NewPlayerWelfare_UpdateData);
    qj_common.tovik.reportEvent(ReportDef.EVENT_Invite_SelfState_GetCash2, friend, yuan);
    if (isInBackground) showPaidNotice(packet);
  },
});

/** Withdraws the reward for an invited friend to the player's wallet, without changing the balance in the game. */
export function withdrawRewardForFriend(
  withdrawalRequest: SingleRequest,
  friend: string,
  { cashId: id, yuan }: FriendStage,
  outcomes: Outcomes,
): void {
  withdrawals.requestPayment(
    withdrawalRequest,
    CSRedBagDrawNetVO.creat(friend, id),
    { kind: 'friend', id, friend, yuan },
    outcomes,
  );
}

/**
 * For some seconds after a payment, the backend still describes the reward as unpaid. Returns the fields that mark it as paid.
 */
function replyFieldsForRecentPayments(openId: unknown): Record<string, number> {
  const stages = FRIEND_STAGES.filter(({ cashId }) =>
    withdrawals.recentlyPaid.has(({ friend, id }) => friend === String(openId) && id === cashId),
  );
  return Object.fromEntries(stages.map(({ tag }) => [tag, PAID_TAG]));
}

/**
 * Requests the friends whom the player has invited. `read` gets undefined if the backend refuses. `failed` runs if no readable
 * reply comes.
 */
export function requestFriends(
  read: (friends: DiscipleData[] | undefined, reply: Reply) => void,
  failed?: () => void,
): void {
  const onReply = (reply: Reply) => {
    // If the player has no friends, a successful reply can lack the list.
    const list = reply.Data ?? (reply.error ? undefined : []);
    const friends = Array.isArray(list) ? list.filter(isRecord) : undefined;
    read(
      friends?.map(entry => readDisciple({ ...entry, ...replyFieldsForRecentPayments(entry.openId) })),
      reply,
    );
  };
  fetchReply(CSGetPlayerShow2VO.creat('disciple'), onReply, failed);
}
