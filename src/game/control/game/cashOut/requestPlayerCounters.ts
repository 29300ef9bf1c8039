import { CSGetPlayerShowVOType2 } from '../../../model/netvo/account.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { fetchReply } from '../shared/fetchReply.ts';

/** Requests the backend's counters for this player, such as watched videos. `failed` runs if no readable reply comes. */
export function requestPlayerCounters(read: (reply: Reply) => void, failed?: () => void): void {
  fetchReply(CSGetPlayerShowVOType2.creat(), read, failed);
}
