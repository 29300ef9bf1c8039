import { CSGetPlayerShowVOType2 } from '../../../model/netvo/account.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';

/** Asks the backend for all that it counts of the player. `failed`: lost, or not readable. */
export function askForCounters(read: (reply: Reply) => void, failed?: () => void): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (reply) read(reply);
    else failed?.();
  };
  NetMgr.Inst.sendMsg(CSGetPlayerShowVOType2.creat(), null, onReply, failed);
}
