// Functions that send payment requests and reports to the backend. Use them as `send` in `PendingRequests`, which repeats them
// until their outcome is known.
import { HttpError } from '../../../../engine/index.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { LONG_TIMEOUT_MS, NetMgr } from '../../NetMgr.ts';
import { countersRequest } from '../cashOut/counters.ts';
import { requestPlayerCounters } from '../cashOut/requestPlayerCounters.ts';
import type { OnOutcome } from './PendingRequests.ts';
import { wasPaidBefore } from './refusals.ts';

/** HTTP status codes of a gateway that can't reach the backend, or of a backend that is overloaded. */
const GATEWAY_FAILURES = [408, 429, 502, 503, 504];

/** Repeats a payment request. If the backend answers that it has paid before, the first request was successful. */
export function resendPayment(request: CSBaseNetVO, onOutcome: OnOutcome, lost: () => void): void {
  const read = (text: string) => {
    const reply = readReply(text);
    onOutcome(reply && (reply.error === 0 || wasPaidBefore(reply.error)));
  };
  // Use a long time-out, because a payment request is repeated only once per login.
  NetMgr.Inst.withGrowingTimeout(() => NetMgr.Inst.sendMsg(request, null, read, lost), LONG_TIMEOUT_MS);
}

/** Sends a report. Any reply from the backend proves that the report has arrived, even an error. */
export function sendReportOnce(
  request: CSBaseNetVO,
  onOutcome: OnOutcome,
  lost: () => void,
  read?: (reply: Reply) => void,
): void {
  /**
   * Call this if another server might have replied instead of the backend, such as a network's sign-in page. Sends a second
   * request as a test. If the backend doesn't answer it, the report counts as lost.
   */
  const checkConnection = () => {
    // If `countersRequest` is still being retried, the backend can't be reached. Then the report counts as lost without a test.
    if (countersRequest.isUnanswered) return lost();
    const unanswered = () => {
      countersRequest.sendInTurn();
      lost();
    };
    NetMgr.Inst.withGrowingTimeout(() => requestPlayerCounters(() => onOutcome(), unanswered));
  };
  const answered = (text: string) => {
    // An HTML page doesn't come from the backend, but from a network's sign-in page, for example.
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

/** Tells the player about a payment for which no window waits any more. */
export function showPaidNotice({ yuan }: PendingRequest): void {
  Notice.show(`提现成功+${yuan}元`);
}
