import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, tell } from './adRequest.ts';

interface Play {
  request: AdRequest;
  /** One that was closed still plays until its reward has come. */
  stage: 'asked' | 'playing' | 'over';
  isPaid: boolean;
}

/** Makes what a rule asks of the host for a video. The host answers only the latest request for an id. */
export class VideoRequests {
  /** The latest of each id. */
  private readonly _plays = new Map<string, Play>();

  /** A show that still waits on the same id fails, or it would wait for ever. */
  make(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
    const { code, channel } = entry;
    const { serial, successparams, skipparams, errorparams } = request;
    const before = this._plays.get(code);
    const play: Play = { request, stage: 'asked', isPaid: false };
    this._plays.set(code, play);
    if (before?.stage === 'asked') tell(before.request, 'error');

    const telling =
      (outcome: AdOutcome, stage: Play['stage'] = 'playing') =>
      () => {
        if (play.stage !== 'over') play.stage = stage;
        tell(request, outcome);
      };
    const success = () => {
      // A network may confirm a video so late that the next has been asked for.
      const earned = before?.stage === 'playing' && play.stage === 'asked' ? before : play;
      earned.stage = 'over';
      if (earned.isPaid) return;
      earned.isPaid = true;
      tell(earned.request, 'success');
    };
    const fail = () => {
      play.stage = 'over';
      // After the reward it only means that the video is gone.
      if (play.isPaid) tell(request, 'close');
      else error();
    };
    return {
      wait: isLast,
      code,
      channel,
      serial,
      successparams,
      skipparams,
      errorparams,
      start: telling('start'),
      end: telling('end'),
      close: telling('close'),
      success,
      click: telling('click'),
      skip: telling('skip', 'over'),
      error: fail,
    };
  }
}
