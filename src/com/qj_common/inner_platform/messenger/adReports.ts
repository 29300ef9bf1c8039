import { type MessengerApi, tovik } from '../../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import type { Framework } from '../../qj_common.ts';

type AdFactories = Required<
  Pick<MessengerApi, 'createBannerAd' | 'createInterstitialAd' | 'createRewardedVideoAd'>
>;

/** Returns the SDK's adapter for the messenger, which creates the ad objects. */
export const adFactories = () => tovik.Platform.instance as unknown as AdFactories;

/** Returns the text that tells analytics where in the game the ad was requested. Empty for preloaded ads. */
export const serialOf = ({ serial }: AdRequest): string => String(serial ?? '');

export const channelAndCode = ({ channel, code }: AdRequest): string => `${channel}&${code}`;

/** Reports a step of an ad, such as its start or an error. */
export function reportStep(common: Framework, id: number, request: AdRequest): void {
  common.tovik.reportEvent(id, serialOf(request), channelAndCode(request));
}

/** Reports that an ad was shown. `nth` is its number among the ads of this kind that were shown today. */
export function reportShowNumber(
  common: Framework,
  id: number,
  request: AdRequest,
  nth: number,
  ending = '',
): void {
  common.tovik.reportEvent(id, request.code, `${nth}_${serialOf(request)}${ending}`);
}
