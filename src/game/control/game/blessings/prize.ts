import { qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { CSGetActiveRankDrawNetVO } from '../../../model/netvo/activities.ts';
import { GameMgr } from '../GameMgr.ts';
import { tellPaid, Unheard } from '../payout/Unheard.ts';
import { record } from '../save/access.ts';
import type { Outcomes, SingleRequest } from '../shared/SingleRequest.ts';

const payouts = new Unheard('blessings', {
  again: () => requestPrize(),
  book(prize, isLate) {
    record().lastActiveGet = true;
    GameMgr.Inst.SaveData(true);
    qj_common.tovik.reportEvent(ReportDef.FIVE_BLESS_Deposit_GET, '1', prize.yuan);
    if (isLate) tellPaid(prize);
  },
});

const requestPrize = () => CSGetActiveRankDrawNetVO.creat(record().lastActiveKey);

/** Has the last period's cash prize paid to the wallet. */
export function drawPrize(draw: SingleRequest, outcomes: Outcomes): void {
  const { lastActiveReward: yuan } = record();
  payouts.send(draw, requestPrize(), { kind: 'blessings', id: 0, yuan }, outcomes);
}
