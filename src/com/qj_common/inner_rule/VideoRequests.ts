import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, tell } from './adRequest.ts';

interface Play {
  request: AdRequest;
  /** One that has ended may still get its reward. After a failure the word is with the next id. */
  stage: 'asked' | 'playing' | 'ended' | 'over' | 'failed';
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

    // A network may confirm a video so late that the next has been asked for.
    let unconfirmed = before?.stage === 'playing' || before?.stage === 'ended' ? before : undefined;
    const telling = (outcome: AdOutcome, stage: Play['stage']) => () => {
      if (play.stage === 'failed') return;
      unconfirmed = undefined;
      if (play.stage !== 'over') play.stage = stage;
      tell(request, outcome);
    };
    const success = () => {
      const earned = unconfirmed ?? play;
      unconfirmed = undefined;
      if (earned.isPaid) return;
      earned.isPaid = true;
      earned.stage = 'over';
      tell(earned.request, 'success');
    };
    const fail = () => {
      // Whoever has seen his video is not shown another for what goes wrong after it.
      if (play.stage === 'over') tell(request, 'close');
      else if (play.stage === 'ended') tell(request, 'error');
      else {
        play.stage = 'failed';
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
      start: telling('start', 'playing'),
      end: telling('end', 'ended'),
      close: telling('close', 'ended'),
      success,
      click: telling('click', 'playing'),
      skip: telling('skip', 'over'),
      error: fail,
    };
  }
}
