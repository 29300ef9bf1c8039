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
export const countersRequest: RepeatedRequest = new RepeatedRequest(answered =>
  askForCounters(reply => {
    applyCounters(reply, answered);
    // Whoever refuses to tell will show no change either.
    if (reply.error) countersRequest.stop();
    // What no look has shown is not to come, as with a ticket's video after its round has closed.
    else if (!countersRequest.isUnanswered) acceptedVideos = 0;
  }),
);

/** The backend's count, with the videos that it has accepted since it last told of them. */
let acceptedVideos = 0;
export const latestVideoCount = () => Math.max(acceptedVideos, cashOutCounters.videosCounted);

/** Another one has been accepted. */
export function countAcceptedVideo(): void {
  acceptedVideos = latestVideoCount() + 1;
  countersRequest.sendUntil(() => cashOutCounters.videosCounted >= acceptedVideos);
}

/** `taken` runs first: who shows withdrawals looks whether another answer is awaited. */
export function applyCounters(reply: Reply, onApplied?: () => void): void {
  cashOutCounters.updateCashServerMessage(reply);
  onApplied?.();
  notifyCashOutScreens();
  if (reply.error || acceptedVideos === 0 || cashOutCounters.videosCounted < acceptedVideos) return;
  acceptedVideos = 0;
  const watched = backend.cashServerMessage.RegisterUserVideoCount;
  qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_VIDEO_COUNT, watched);
}

/** To all that shows withdrawals. */
export function notifyCashOutScreens(): void {
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATE);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWPLAYERCASHOUT);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
  EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
}
