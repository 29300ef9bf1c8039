// What the ledgers of unheard deeds ask for, and what an answer to it means.
import { HttpError } from '../../../../engine/index.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { LONG_TIMEOUT_MS, NetMgr } from '../../NetMgr.ts';
import { askForCounters } from '../cashOut/askForCounters.ts';
import { countersRequest } from '../cashOut/counters.ts';
import type { OnOutcome } from './PendingRequests.ts';
import { wasPaidBefore } from './refusals.ts';

/** The status comes from what stands before a backend that is away or too busy. */
const GATEWAY_FAILURES = [408, 429, 502, 503, 504];

/** The `request` of a payment that nothing shows: the backend refuses to make it a second time. */
export function resendPayment(request: CSBaseNetVO, onOutcome: OnOutcome, lost: () => void): void {
  const read = (text: string) => {
    const reply = readReply(text);
    onOutcome(reply && (reply.error === 0 || wasPaidBefore(reply.error)));
  };
  // Asked too seldom for anybody to learn how long it takes.
  NetMgr.Inst.withGrowingTimeout(() => NetMgr.Inst.sendMsg(request, null, read, lost), LONG_TIMEOUT_MS);
}

/** The `request` of what the backend has only to hear. Nobody needs what it answers, so any answer of its own will do. */
export function sendReport(
  request: CSBaseNetVO,
  onOutcome: OnOutcome,
  lost: () => void,
  read?: (reply: Reply) => void,
): void {
  /** A backend that fails at this alone may have heard it all the same. */
  const checkConnection = () => {
    // While somebody asks for the counts in vain, nobody else has to find out that the backend is away.
    if (countersRequest.isUnanswered) return lost();
    const unanswered = () => {
      countersRequest.sendInTurn();
      lost();
    };
    NetMgr.Inst.withGrowingTimeout(() => askForCounters(() => onOutcome(), unanswered));
  };
  const answered = (text: string) => {
    // A page, such as a hotel's sign-in, is none of its answers.
    if (/^\s*</.test(text)) return checkConnection();
    read?.(readReply(text) ?? {});
    onOutcome(true);
  };
  const failed = (failure: unknown) => {
    const status = failure instanceof HttpError ? failure.status : 0;
    if (status === 0 || GATEWAY_FAILURES.includes(status)) lost();
    else checkConnection();
  };
  NetMgr.Inst.sendMsg(request, null, answered, failed);
}

/** For a player who waits for it no more. */
export function showPaidNotice({ yuan }: PendingRequest): void {
  Notice.show(`提现成功+${yuan}元`);
}
