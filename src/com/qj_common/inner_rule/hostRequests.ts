import type { Attempt } from './AdRule.ts';
import { type AdRequest, tell } from './adRequest.ts';

/** What the host is asked for a banner or an express ad. */
export function placedAdRequest(request: AdRequest, { entry, error }: Attempt): AdRequest {
  const { adIntervals, extra, top = 0 } = request;
  return { code: entry.code, channel: entry.channel, adIntervals, top, extra, error };
}

/** What the host is asked for a video, without the reward. */
export function videoRequest(request: AdRequest, { entry, isLast, error }: Attempt): AdRequest {
  const { serial, successparams, skipparams, errorparams } = request;
  return {
    wait: isLast,
    code: entry.code,
    channel: entry.channel,
    serial,
    successparams,
    skipparams,
    errorparams,
    start: () => tell(request, 'start'),
    end: () => tell(request, 'end'),
    close: () => tell(request, 'close'),
    click: () => tell(request, 'click'),
    skip: () => tell(request, 'skip'),
    error,
  };
}
