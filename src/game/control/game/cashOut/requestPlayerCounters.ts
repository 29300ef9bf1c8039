import { CSGetPlayerShowVOType2 } from '../../../model/netvo/account.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';

/** Requests the backend's counters for this player, such as watched videos. `failed` runs if no readable reply comes. */
export function requestPlayerCounters(read: (reply: Reply) => void, failed?: () => void): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (reply) read(reply);
    else failed?.();
  };
  NetMgr.Inst.sendMsg(CSGetPlayerShowVOType2.creat(), null, onReply, failed);
}
