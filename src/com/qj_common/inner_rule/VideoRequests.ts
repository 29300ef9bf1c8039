import type { Attempt } from './AdRule.ts';
import { type AdOutcome, type AdRequest, tell } from './adRequest.ts';

/** Makes what a rule asks of the host for a video. The host answers only the latest request for an id. */
export class VideoRequests {
  /** By id, the show that has not been told anything yet. */
  private readonly _waiting = new Map<string, AdRequest>();

  /** A show that still waits on the same id fails, or it would wait for ever. */
  make(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
    const { code, channel } = entry;
    const { serial, successparams, skipparams, errorparams } = request;
    const displaced = this._waiting.get(code);
    this._waiting.delete(code);
    if (displaced) tell(displaced, 'error');
    this._waiting.set(code, request);

    const answered = (then: () => void) => () => {
      if (this._waiting.get(code) === request) this._waiting.delete(code);
      then();
    };
    const telling = (outcome: AdOutcome) => answered(() => tell(request, outcome));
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
      success: telling('success'),
      click: telling('click'),
      skip: telling('skip'),
      error: answered(error),
    };
  }
}
