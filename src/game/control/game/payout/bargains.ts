import { isRecord, parseRecord, qj_common } from '../../../../com/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { HaggleStatus } from '../../../model/datavo/HaggleData.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSHaggleListNetVO } from '../../../model/netvo/activities.ts';
import { NetMgr } from '../../NetMgr.ts';
import { tellPaid, Unheard } from './Unheard.ts';

/** The cash of bargains that have reached their goal. */
export const bargainPayouts = new Unheard('bargain', {
  // One that waits for its draw never runs out.
  look: ({ id }, told) =>
    askForBargains(
      list => {
        const bargain = list?.find(entry => numberOf(entry.id) === id);
        told(bargain && numberOf(bargain.status) !== HaggleStatus.reached);
      },
      () => told(),
    ),
  book(bargain, isLate) {
    qj_common.tovik.reportEvent(ReportDef.Event_Haggle_CashOut, bargain.yuan);
    if (isLate) tellPaid(bargain);
  },
});

/** The bargains for the four goals, in their order. */
export function askForBargains(read: (list?: Record<string, unknown>[]) => void, lost?: () => void): void {
  const onReply = (text: string) => {
    const list = parseRecord(text)?.list;
    read(Array.isArray(list) ? list.map(entry => (isRecord(entry) ? entry : {})) : undefined);
  };
  NetMgr.Inst.sendMsg(CSHaggleListNetVO.creat(), null, onReply, lost);
}
