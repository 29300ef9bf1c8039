import { qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { CSGetActiveRankDrawNetVO } from '../../../model/netvo/activities.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { PRIZE_TAKEN_ERROR } from '../payout/refusals.ts';
import { resendPayment, showPaidNotice } from '../payout/requests.ts';
import { record, upload } from '../save/access.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';

const withdrawals = new PendingRequests('blessings', {
  send: (_, ...outcome) => resendPayment(createPrizeRequest(), ...outcome),
  onSuccess(prize, isInBackground) {
    markPrizeTaken();
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_Deposit_GET, '1', prize.yuan);
    if (isInBackground) showPaidNotice(prize);
  },
});

const createPrizeRequest = () => CSGetActiveRankDrawNetVO.creat(record().lastActiveKey);

function markPrizeTaken(): void {
  const data = record();
  data.lastActiveGet = true;
  data.drawnRankings.push(data.lastActiveKey);
  upload();
}

/** Withdraws the cash prize for the previous ranking to the player's wallet. */
export function withdrawRankingPrize(draw: SingleRequest, outcomes: Outcomes): void {
  const { lastActiveReward: yuan } = record();
  // If the prize was already paid, for example on another phone, the backend refuses. Then stop offering the prize.
  const ended: Outcomes['beforeOutcome'] = error => {
    if (error === PRIZE_TAKEN_ERROR) markPrizeTaken();
  };
  withdrawals.requestPayment(
    draw,
    createPrizeRequest(),
    { kind: 'blessings', id: 0, yuan },
    { ...outcomes, beforeOutcome: ended },
  );
}
