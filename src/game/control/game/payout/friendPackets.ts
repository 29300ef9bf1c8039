import { isRecord, qj_common } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';
import type { FriendStage } from '../../../def/friendStages.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { type DiscipleData, readDisciple } from '../../../model/datavo/DiscipleData.ts';
import { CSGetPlayerShow2VO } from '../../../model/netvo/account.ts';
import { CSRedBagDrawNetVO } from '../../../model/netvo/cashOut.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { record } from '../save/access.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';
import { tellPaid } from './requests.ts';
import { Unheard } from './Unheard.ts';

const payouts = new Unheard('friend', {
  look: ({ id, friend }, told, lost) =>
    askForFriends(friends => {
      const known = friends.find(({ openId }) => openId === friend);
      told(known && known.stage?.cashId !== id);
    }, lost),
  book(packet, isLate) {
    const { friend, yuan } = packet;
    const data = record();
    data.currency.RedBaged += yuan;
    data.cashlist ??= [];
    data.friendcashlog ??= [];
    data.friendcashlog.push({ timestamp: clock.wallTime, money: yuan });
    GameMgr.Inst.SaveData(true);
    qj_common.tovik.reportEvent(ReportDef.EVENT_Invite_SelfState_GetCash2, friend, yuan);
    if (isLate) tellPaid(packet);
  },
});

/** Has the red packet that a friend brings paid to the wallet. It never touches the balance. */
export function drawFriendPacket(
  draw: SingleRequest,
  friend: string,
  { cashId: id, yuan }: FriendStage,
  outcomes: Outcomes,
): void {
  payouts.send(draw, CSRedBagDrawNetVO.creat(friend, id), { kind: 'friend', id, friend, yuan }, outcomes);
}

/** All whom the player has invited. `failed`: lost, or not readable. */
export function askForFriends(
  read: (friends: DiscipleData[], reply: Reply) => void,
  failed?: () => void,
): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    const friends = Array.isArray(reply?.Data) ? reply.Data.filter(isRecord) : [];
    if (reply) read(friends.map(readDisciple), reply);
    else failed?.();
  };
  NetMgr.Inst.sendMsg(CSGetPlayerShow2VO.creat('disciple'), null, onReply, failed);
}
