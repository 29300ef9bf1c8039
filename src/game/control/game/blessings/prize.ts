import { qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { CSGetActiveRankDrawNetVO } from '../../../model/netvo/activities.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { PRIZE_TAKEN } from '../payout/refusals.ts';
import { payAgain, tellPaid } from '../payout/requests.ts';
import { record, upload } from '../save/access.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';

const payouts = new PendingRequests('blessings', {
  send: (_, ...outcome) => payAgain(requestPrize(), ...outcome),
  book(prize, isLate) {
    closeOffer();
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_Deposit_GET, '1', prize.yuan);
    if (isLate) tellPaid(prize);
  },
});

const requestPrize = () => CSGetActiveRankDrawNetVO.creat(record().lastActiveKey);

function closeOffer(): void {
  const data = record();
  data.lastActiveGet = true;
  data.drawnRankings.push(data.lastActiveKey);
  upload();
}

/** Has the last period's cash prize paid to the wallet. */
export function drawPrize(draw: SingleRequest, outcomes: Outcomes): void {
  const { lastActiveReward: yuan } = record();
  // Whoever has taken it, there is one prize for each ranking.
  const ended: Outcomes['ended'] = error => {
    if (error === PRIZE_TAKEN) closeOffer();
  };
  payouts.send(draw, requestPrize(), { kind: 'blessings', id: 0, yuan }, { ...outcomes, ended });
}
