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
import { cashOutCounters } from '../cashOut/CashOutCounters.ts';
import { applyCounters, countAcceptedVideo, latestVideoCount } from '../cashOut/counters.ts';
import { requestPlayerCounters } from '../cashOut/requestPlayerCounters.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { backend } from '../state/backend.ts';

/** How to report a feature's video to the backend, and what to do afterwards. */
export interface VideoEnd {
  /** The number by which the backend recognizes the feature: a `VideoParma`, or a number of the feature's own. */
  parma?: number;
  /** Runs when the backend has counted the video. If a reply is lost, this can be minutes later. */
  callBack?: (() => void) | null;
  /**
   * Runs if the backend has refused the report, or hasn't replied (`isLost`). The feature can then report the video once more.
   */
  failed?: (isLost: boolean) => void;
  /** Set this to keep asking the backend after `failed` until it has counted the video. Then `callBack` runs. */
  keepsChecking?: boolean;
  /** The visit to another sect, or the plunder of it, for which the player has watched the video. */
  errand?: PendingRequest['errand'];
}

// Values of `error` in the reply to a video report.
const SERVER_LIMIT_REACHED = 102;
export const TICKET_GRANTED_CODE = 301;

type Outcome = (video: PendingRequest) => void;
const handlersForCountedVideos = new Map<number, Outcome>();

/**
 * Sets what happens when the backend has counted a video for the feature with this number. Unlike `VideoEnd.callBack`, this
 * also works after a restart of the app. Call it at the top level of a module, because the game checks its saved reports right
 * after the login.
 */
export function setCountedVideoHandler(parma: VideoParma, outcome: Outcome): void {
  handlersForCountedVideos.set(parma, outcome);
}

const videos = new PendingRequests('video', {
  check: (video, onOutcome, lost) =>
    requestPlayerCounters(reply => {
      applyCounters(reply);
      if (reply.error) return onOutcome();
      video.before ??= latestVideoCount();
      onOutcome(cashOutCounters.videosCounted > video.before);
    }, lost),
  send: ({ id }, ...outcome) => reportWatchedVideoOnce(id, undefined, ...outcome),
  onSuccess(video) {
    // This video has raised the backend's count. Without this call, the higher count would seem to confirm other videos, too.
    videos.raiseBaselineCounts();
    if (video.onConfirmed) callSafely(video.onConfirmed);
    const outcome = handlersForCountedVideos.get(video.id);
    if (outcome) callSafely(outcome, undefined, [video]);
  },
});

/** `base` is the address of the service that counts the video. Default: the game's backend. */
export function reportVideoStart(base?: string): void {
  NetMgr.Inst.sendMsg(CSvrkstartVideoNetVO.creat(), null, null, null, 'get', base).catch(traceLostReport);
}

/**
 * Reports that the player has watched a video. If the reply is lost, the backend's video count is checked until it contains the
 * video.
 */
export function reportWatchedVideo(end?: VideoEnd | null, base?: string): void {
  const { callBack: onCounted, failed, keepsChecking, parma: id = 0, errand } = end ?? {};
  const reportFailure = (isCounted?: boolean) => {
    if (failed && !isCounted) callSafely(failed, undefined, [isCounted === undefined]);
  };
  if (base) {
    // Another service counts this video. Send the report only once, because the service might count a repeated one again.
    const ended = (isCounted?: boolean) => {
      if (isCounted && onCounted) callSafely(onCounted);
      reportFailure(isCounted);
    };
    reportWatchedVideoOnce(id, base, ended, () => ended());
    return;
  }
  const video: PendingRequest = {
    kind: 'video',
    id,
    yuan: 0,
    // Before the login, the count is unknown, and no report can be sent. The first check then sets `before`.
    before: backend.serverdata.ttTime === undefined ? undefined : latestVideoCount(),
    onConfirmed: onCounted,
    errand,
  };
  const afterFirstCheck = (isCounted?: boolean) => {
    if (isCounted === undefined && !keepsChecking) videos.applyCheckResult(video, false);
    reportFailure(isCounted);
  };
  videos.reportCounted(video, failed && afterFirstCheck);
}

/** Sends the report once. Before the login, the report counts as lost. */
export function reportWatchedVideoOnce(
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
    if (isCounted) updateCountsAfterVideo(reply, parma);
  };
  const onError = (error: unknown) => {
    traceLostReport(error);
    lost();
  };
  NetMgr.Inst.sendMsg(CSEndVideoNetVO.creat(ttTime, parma), null, onReply, onError, 'get', base);
}

function updateCountsAfterVideo(reply: Reply, parma: number): void {
  if (reply.error === TICKET_GRANTED_CODE) {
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
