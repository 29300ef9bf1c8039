import { isRecord, parseRecord, qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { HaggleStatus } from '../../../model/datavo/HaggleData.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSHaggleCashOutNetVO, CSHaggleListNetVO } from '../../../model/netvo/activities.ts';
import { type Reply, testNumber } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';
import { PendingRequests } from './PendingRequests.ts';
import { isJustSent } from './RecentPayments.ts';
import { showPaidNotice } from './requests.ts';

const withdrawals = new PendingRequests('bargain', {
  check: (payout, onOutcome, lost) =>
    requestBargains(list => {
      const bargain = list?.find(entry => numberOf(entry.id) === payout.id);
      // After the payment, the status is `drawn` until the player starts the bargain again. Soon after the request, trust only
      // `drawn`, because the list can be outdated.
      const isPaid = (status: number) =>
        status === HaggleStatus.drawn || (status !== HaggleStatus.reached && !isJustSent(payout));
      onOutcome(testNumber(bargain?.status, isPaid));
    }, lost),
  onSuccess(bargain, isInBackground) {
    EventMgr.Inst.SendEvent(EventDef.UI_HAGGLE_LIST);
    qj_common.tovik.reportEvent(ReportDef.Event_Haggle_CashOut, bargain.yuan);
    if (isInBackground) showPaidNotice(bargain);
  },
});

/** Withdraws the cash prize of a finished bargain to the player's wallet. */
export function withdrawBargain(
  withdrawalRequest: SingleRequest,
  id: number,
  yuan: number,
  outcomes: Outcomes,
): void {
  const payout: PendingRequest = { kind: 'bargain', id, yuan };
  withdrawals.requestPayment(withdrawalRequest, CSHaggleCashOutNetVO.creat(id), payout, {
    ...outcomes,
    isReadable: hasWalletResult,
  });
}

/** A reply that reports success must also contain the success code of the wallet. */
function hasWalletResult({ error, Draw: walletReply }: Reply): boolean {
  const walletResult = typeof walletReply === 'string' ? parseRecord(walletReply) : walletReply;
  return (
    error !== 0 ||
    (isRecord(walletResult) && isRecord(walletResult.data) && walletResult.data.result_code === 'SUCCESS')
  );
}

/** Marks the bargain as paid for some seconds after its payment, while the backend still describes it as unpaid. */
function closeIfJustPaid(entry: Record<string, unknown>): Record<string, unknown> {
  const isPaid =
    numberOf(entry.status) === HaggleStatus.reached &&
    withdrawals.recentlyPaid.has(({ id }) => id === numberOf(entry.id));
  return isPaid ? { ...entry, status: HaggleStatus.drawn } : entry;
}

export function requestBargains(read: (list?: Record<string, unknown>[]) => void, lost?: () => void): void {
  const onReply = (text: string) => {
    const reply = parseRecord(text);
    if (!reply) return lost?.();
    const { list } = reply;
    read(
      Array.isArray(list) ? list.map(entry => (isRecord(entry) ? closeIfJustPaid(entry) : {})) : undefined,
    );
  };
  NetMgr.Inst.sendMsg(CSHaggleListNetVO.creat(), null, onReply, lost);
}
