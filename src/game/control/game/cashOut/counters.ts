import { qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { backend } from '../state/backend.ts';
import { cashOutCounters } from '../state/CashOutCounters.ts';
import { askForCounters } from './askForCounters.ts';

/** Withdrawals are judged by what the backend counts. Levels, videos and payouts change it; no sum is promised meanwhile. */
export const counters: RepeatedRequest = new RepeatedRequest(answered =>
  askForCounters(reply => {
    takeCounters(reply, answered);
    // Whoever refuses to tell will show no change either.
    if (reply.error) counters.stop();
    // What no look has shown is not to come, as with a ticket's video after its round has closed.
    else if (!counters.isUnanswered) accepted = 0;
  }),
);

/** The backend's count, with the videos that it has accepted since it last told of them. */
let accepted = 0;
export const videosCounted = () => Math.max(accepted, cashOutCounters.videosCounted);

/** Another one has been accepted. */
export function countVideo(): void {
  accepted = videosCounted() + 1;
  counters.sendUntil(() => cashOutCounters.videosCounted >= accepted);
}

/** `taken` runs first: who shows withdrawals looks whether another answer is awaited. */
export function takeCounters(reply: Reply, taken?: () => void): void {
  cashOutCounters.updateCashServerMessage(reply);
  taken?.();
  announceCounters();
  if (reply.error || accepted === 0 || cashOutCounters.videosCounted < accepted) return;
  accepted = 0;
  const watched = backend.cashServerMessage.RegisterUserVideoCount;
  qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_VIDEO_COUNT, watched);
}

/** To all that shows withdrawals. */
export function announceCounters(): void {
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATE);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWPLAYERCASHOUT);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
  EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
}
