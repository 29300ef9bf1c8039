import type { Attempt } from './AdRule.ts';
import type { AdRequest } from './adRequest.ts';

export function bannerOrExpressRequest(request: AdRequest, { entry, error }: Attempt): AdRequest {
  const { adIntervals, extra, top = 0 } = request;
  return { code: entry.code, channel: entry.channel, adIntervals, top, extra, error };
}
