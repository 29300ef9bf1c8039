import type { Attempt } from './AdRule.ts';
import type { AdRequest } from './adRequest.ts';

/** Creates the request that the host gets for a banner or an express ad. */
export function bannerOrExpressRequest(request: AdRequest, { entry, error }: Attempt): AdRequest {
  const { adIntervals, extra, top = 0 } = request;
  return { code: entry.code, channel: entry.channel, adIntervals, top, extra, error };
}
