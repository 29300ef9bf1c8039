import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, runCallback } from './adRequest.ts';

interface VideoShow {
  request: AdRequest;
  /** One that has ended may still get its reward. After a failure the word is with the next id. */
  stage: 'asked' | 'playing' | 'ended' | 'over' | 'failed';
  isPaid: boolean;
}

/** Makes what a rule asks of the host for a video. The host answers only the latest request for an id. */
export class VideoRequests {
  /** The latest of each id. */
  private readonly _latestShows = new Map<string, VideoShow>();

  /** A show that still waits on the same id fails, or it would wait for ever. */
  createHostRequest(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
    const { code, channel } = entry;
    const { serial, successparams, skipparams, errorparams } = request;
    const before = this._latestShows.get(code);
    const show: VideoShow = { request, stage: 'asked', isPaid: false };
    this._latestShows.set(code, show);
    if (before?.stage === 'asked') runCallback(before.request, 'error');

    // A network may confirm a video so late that the next has been asked for.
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
      // Whoever has seen his video is not shown another for what goes wrong after it.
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
