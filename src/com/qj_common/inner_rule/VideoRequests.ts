import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, runCallback } from './adRequest.ts';

interface VideoShow {
  request: AdRequest;
  /**
   * "ended": the video has ended, but its reward can still be confirmed. "over": the video was rewarded or skipped. "failed":
   * another ad is tried.
   */
  stage: 'asked' | 'playing' | 'ended' | 'over' | 'failed';
  isPaid: boolean;
}

/**
 * Creates the requests with which the game asks the app around it (the host) to show a video. The host replies only to the
 * latest request of each ad id.
 */
export class VideoRequests {
  /** The keys are ad ids. */
  private readonly _latestShows = new Map<string, VideoShow>();

  /**
   * Creates the request that asks the host to show a video. If an earlier request for the same ad id is still waiting, the
   * earlier one fails.
   */
  replaceHostRequest(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
    const { code, channel } = entry;
    const { serial, successparams, skipparams, errorparams } = request;
    const before = this._latestShows.get(code);
    const show: VideoShow = { request, stage: 'asked', isPaid: false };
    this._latestShows.set(code, show);
    if (before?.stage === 'asked') runCallback(before.request, 'error');

    // Some ad networks confirm a reward late, when the next video has already been requested. Then reward the earlier video.
    let unconfirmed = before?.stage === 'playing' || before?.stage === 'ended' ? before : undefined;
    const createHandler = (outcome: AdOutcome, stage: VideoShow['stage']) => () => {
      if (show.stage === 'failed') return;
      unconfirmed = undefined;
      if (show.stage !== 'over') show.stage = stage;
      runCallback(request, outcome);
    };
    const success = () => {
      const earned = unconfirmed ?? show;
      unconfirmed = undefined;
      if (earned.isPaid) return;
      earned.isPaid = true;
      earned.stage = 'over';
      runCallback(earned.request, 'success');
    };
    const fail = () => {
      // `error` shows another video. Don't call it if the player has already seen this one.
      if (show.stage === 'over') runCallback(request, 'close');
      else if (show.stage === 'ended') runCallback(request, 'error');
      else {
        show.stage = 'failed';
        error();
      }
    };
    return {
      wait: isLast,
      code,
      channel,
      serial,
      successparams,
      skipparams,
      errorparams,
      start: createHandler('start', 'playing'),
      end: createHandler('end', 'ended'),
      close: createHandler('close', 'ended'),
      success,
      click: createHandler('click', 'playing'),
      skip: createHandler('skip', 'over'),
      error: fail,
    };
  }
}
