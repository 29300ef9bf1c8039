import { isRecord, parseRecord, qj_common } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { type DiscipleData, readDisciple } from '../../../model/datavo/DiscipleData.ts';
import { CSGetPlayerShow2VO } from '../../../model/netvo/account.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { record } from '../save/access.ts';
import { tellPaid, Unheard } from './Unheard.ts';

/** The red packets that invited friends bring. They go straight to the wallet, and never touch the balance. */
export const friendPackets = new Unheard('friend', {
  look: ({ id, friend }, told) =>
    askForFriends(
      friends => {
        const shown = friends.find(({ openId }) => openId === friend);
        told(shown && shown.stage?.cashId !== id);
      },
      () => told(),
    ),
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

/** All whom the player has invited. `failed`: lost, or not readable. */
export function askForFriends(
  read: (friends: DiscipleData[], reply: Reply) => void,
  failed?: () => void,
): void {
  const onReply = (text: string) => {
    const reply = parseRecord(text);
    const friends = Array.isArray(reply?.Data) ? reply.Data.filter(isRecord) : [];
    if (reply) read(friends.map(readDisciple), reply);
    else failed?.();
  };
  NetMgr.Inst.sendMsg(CSGetPlayerShow2VO.creat('disciple'), null, onReply, failed);
}
