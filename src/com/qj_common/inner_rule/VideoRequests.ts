import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, runCallback } from './adRequest.ts';
import { withGameMuted } from './withGameMuted.ts';

interface VideoShow {
  request: AdRequest;
  /** What the host has reported about this video, except its reward. */
  reports: Set<AdOutcome>;
}

/**
 * Creates the requests with which the game asks the app around it (the host) to show a video. The host replies only to the
 * latest request of each ad id.
 */
export class VideoRequests {
  /** For each ad id, the latest video, followed by earlier ones whose reward can still arrive. */
  private readonly _shows = new Map<string, VideoShow[]>();
  /** If a video fails while it plays, the same request leads to a second video. It is still paid only once. */
  private readonly _paidRequests = new WeakSet<AdRequest>();

  /** `replacesFailed` tells whether another video follows if one fails while it plays. */
  constructor(private readonly _options: { replacesFailed: boolean }) {}

  /**
   * Creates the request that asks the host to show a video. If an earlier request for the same ad id is still waiting, the
   * earlier one fails.
   */
  replaceHostRequest(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
    const { code, channel } = entry;
    const { serial, successparams, skipparams, errorparams } = request;
    const reports = new Set<AdOutcome>();
    const show: VideoShow = { request, reports };
    const isUnpaid = (each: VideoShow) => !this._paidRequests.has(each.request);
    const earlierShows = (this._shows.get(code) ?? []).filter(isUnpaid);
    const waiting = earlierShows.find(each => each.reports.size === 0);
    const unconfirmed = earlierShows.filter(
      each => each !== waiting && !each.reports.has('skip') && !each.reports.has('error'),
    );
    this._shows.set(code, [show, ...unconfirmed]);
    if (waiting) runCallback(waiting.request, 'error');

    const createHandler = (outcome: AdOutcome) => () => {
      // After an error, the request has moved on to another ad.
      if (reports.has('error')) return;
      reports.add(outcome);
      runCallback(request, outcome);
    };
    const success = () => {
      const isRewardable = reports.size > 0 && !reports.has('error') && !reports.has('skip');
      // Some ad networks confirm a reward late, when the next video has already been requested. Then reward the earlier video.
      const [likeliest = show, ...others] = isRewardable ? [show, ...unconfirmed] : unconfirmed;
      // If that video is already paid, reward another one that was watched to its end. If there is none, ignore the report.
      const watched = others.filter(each => each.reports.has('end'));
      const earned = [likeliest, ...watched].find(isUnpaid);
      if (!earned) return;
      this._paidRequests.add(earned.request);
      runCallback(earned.request, 'success');
    };
    const fail = () => {
      const hasStarted = reports.has('start');
      // `error` shows another video. Don't call it if the player has already seen this one.
      if (this._paidRequests.has(request) || reports.has('skip')) runCallback(request, 'close');
      else if (reports.has('end') || reports.has('close') || (hasStarted && !this._options.replacesFailed))
        runCallback(request, 'error');
      else {
        reports.add('error');
        error();
      }
    };
    const hostRequest = {
      wait: isLast,
      code,
      channel,
      serial,
      successparams,
      skipparams,
      errorparams,
      start: createHandler('start'),
      end: createHandler('end'),
      close: createHandler('close'),
      success,
      click: createHandler('click'),
      skip: createHandler('skip'),
      error: fail,
    };
    return withGameMuted(hostRequest, 'close');
  }
}
