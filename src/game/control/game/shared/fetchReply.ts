import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { NetMgr } from '../../NetMgr.ts';

/** Sends a request to the backend. `lost` runs if no readable reply comes. */
export function fetchReply(request: CSBaseNetVO, read: (reply: Reply) => void, lost?: () => void): void {
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (reply) read(reply);
    else lost?.();
  };
  NetMgr.Inst.sendMsg(request, null, onReply, lost);
}
