import { trace } from '../../../../com/index.ts';
import { callSafely } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import type { VideoParma } from '../../../def/VideoParma.ts';
import type { PendingRequest } from '../../../model/datavo/entries.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { type Reply, readReply } from '../../../model/netvo/reply.ts';
import { CSEndVideoNetVO, CSvrkstartVideoNetVO } from '../../../model/netvo/video.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { askForCounters } from '../cashOut/askForCounters.ts';
import { applyCounters, countAcceptedVideo, latestVideoCount } from '../cashOut/counters.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { backend } from '../state/backend.ts';
import { cashOutCounters } from '../state/CashOutCounters.ts';

/** For a feature whose videos the backend counts. */
export interface VideoEnd {
  /** A `VideoParma`, or a code of the feature's own. */
  parma?: number;
  /** Runs once the backend has counted the video. An unheard one is looked for, so that may be minutes later. */
  callBack?: (() => void) | null;
  /** The backend has refused it, or `isLost`: then the feature takes it over, and may report it anew. */
  failed?: (isLost: boolean) => void;
  /** A lost one is not taken over: `callBack` runs when it counts at last. */
  keepsChecking?: boolean;
  /** For `whenCounted`. */
  errand?: PendingRequest['errand'];
}

// Answers to the end report.
const SERVER_LIMIT_REACHED = 102;
export const JACKPOT_TICKET_EARNED = 301;

type Outcome = (video: PendingRequest) => void;
const countedHandlers = new Map<number, Outcome>();

/**
 * What a feature's video brings once the backend has counted it, also when the app has ended meanwhile. To be said at import,
 * in place of a `callBack`.
 */
export function whenCounted(parma: VideoParma, outcome: Outcome): void {
  countedHandlers.set(parma, outcome);
}

const videos = new PendingRequests('video', {
  check: ({ before = 0 }, onOutcome, lost) =>
    askForCounters(reply => {
      applyCounters(reply);
      onOutcome(reply.error ? undefined : cashOutCounters.videosCounted > before);
    }, lost),
  send: ({ id }, ...outcome) => sendVideoEnd(id, undefined, ...outcome),
  onSuccess(video) {
    // It is among the counts that will tell of the others.
    videos.raiseCountsBefore();
    if (video.onConfirmed) callSafely(video.onConfirmed);
    const outcome = countedHandlers.get(video.id);
    if (outcome) callSafely(outcome, undefined, [video]);
  },
});

/** `base` is the service that counts the video, by default the game's backend. */
export function reportVideoStart(base?: string): void {
  NetMgr.Inst.sendMsg(CSvrkstartVideoNetVO.creat(), null, null, null, 'get', base).catch(traceLostReport);
}

/** A video whose answer was lost is looked for until it counts, unless somebody takes it over. */
export function reportVideoEnd(end?: VideoEnd | null, base?: string): void {
  const { callBack: onCounted, failed, keepsChecking, parma: id = 0, errand } = end ?? {};
  const reportFailure = (isCounted?: boolean) => {
    if (failed && !isCounted) callSafely(failed, undefined, [isCounted === undefined]);
  };
  if (base) {
    // Of another service's videos the backend cannot tell.
    const ended = (isCounted?: boolean) => {
      if (isCounted && onCounted) callSafely(onCounted);
      reportFailure(isCounted);
    };
    sendVideoEnd(id, base, ended, () => ended());
    return;
  }
  const video: PendingRequest = {
    kind: 'video',
    id,
    yuan: 0,
    before: latestVideoCount(),
    onConfirmed: onCounted,
    errand,
  };
  const afterFirstCheck = (isCounted?: boolean) => {
    if (isCounted === undefined && !keepsChecking) videos.applyCheckResult(video, false);
    reportFailure(isCounted);
  };
  videos.reportCounted(video, failed && afterFirstCheck);
}

/** One report. Without the login's time none can be signed. */
export function sendVideoEnd(
  parma: number,
  base: string | undefined,
  onOutcome: (isCounted: boolean, error?: number) => void,
  lost: () => void,
): void {
  const { ttTime } = backend.serverdata;
  if (ttTime === undefined) {
    lost();
    return;
  }
  const onReply = (text: string) => {
    const reply = readReply(text);
    if (!reply) return onError(text);
    const { error } = reply;
    const isCounted = error !== undefined && error !== SERVER_LIMIT_REACHED;
    if (error === SERVER_LIMIT_REACHED) Notice.show('今日视频次数已达上限，请明日再来哦！');
    onOutcome(isCounted, error);
    if (isCounted) onEndAccepted(reply, parma);
  };
  const onError = (error: unknown) => {
    traceLostReport(error);
    lost();
  };
  NetMgr.Inst.sendMsg(CSEndVideoNetVO.creat(ttTime, parma), null, onReply, onError, 'get', base);
}

function onEndAccepted(reply: Reply, parma: number): void {
  if (reply.error === JACKPOT_TICKET_EARNED) {
    EventMgr.Inst.SendEvent(EventDef.Game_AllServerAwardVideoAdd);
    return;
  }
  countAcceptedVideo();
  const splitVideos = numberOf(reply.RegisterUserSplitVideoCount);
  if (splitVideos !== undefined) backend.cashServerMessage.RegisterUserSplitVideoCount = splitVideos;
  if (!parma) EventMgr.Inst.SendEvent(EventDef.Game_toUpdateMainWorthyMessage);
}

function traceLostReport(error: unknown): void {
  trace('网络连接问题', error);
}
