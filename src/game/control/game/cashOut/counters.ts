import { qj_common } from '../../../../com/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { Reply } from '../../../model/netvo/reply.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { backend } from '../state/backend.ts';
import { cashOutCounters } from './CashOutCounters.ts';
import { requestPlayerCounters } from './requestPlayerCounters.ts';

/**
 * Requests the backend's counters, which decide what the player can withdraw. Send this after each level-up, video and payout.
 * While it is unanswered, windows must not tell the player how much they can withdraw.
 */
export const countersRequest: RepeatedRequest = new RepeatedRequest(answered =>
  requestPlayerCounters(reply => {
    applyCounters(reply, answered);
    // Stop the retries after a refusal. The backend would refuse the next request, too.
    if (reply.error) countersRequest.stop();
    // If the request won't be repeated any more, stop waiting for videos that are still missing in the counters.
    else if (!countersRequest.isUnanswered) expectedVideoCount = 0;
  }),
);

/** The number of videos that the backend's counters should soon show. 0 if they are up to date. */
let expectedVideoCount = 0;
export const latestVideoCount = () => Math.max(expectedVideoCount, cashOutCounters.videosCounted);

/** Call this when the backend has accepted a video. The counters can need some seconds to include it. */
export function countAcceptedVideo(): void {
  expectedVideoCount = latestVideoCount() + 1;
  countersRequest.sendUntil(() => cashOutCounters.videosCounted >= expectedVideoCount);
}

export function applyCounters(reply: Reply, onApplied?: () => void): void {
  cashOutCounters.updateCashServerMessage(reply);
  onApplied?.();
  notifyCashOutScreens();
  if (reply.error || expectedVideoCount === 0 || cashOutCounters.videosCounted < expectedVideoCount) return;
  expectedVideoCount = 0;
  const watched = backend.cashServerMessage.RegisterUserVideoCount;
  qj_common.tovik.reportEvent(ReportDef.EVENT_NEWPCASHOUT_FIRSTDAY_VIDEO_COUNT, watched);
}

export function notifyCashOutScreens(): void {
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUT_UPDATE);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWPLAYERCASHOUT);
  EventMgr.Inst.SendEvent(EventDef.UI_NEWCASHOUTENTER);
  EventMgr.Inst.SendEvent(EventDef.UI_MAINRED_UPDATE);
}
