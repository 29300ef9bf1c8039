import { type MessengerApi, tovik } from '../../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import type { Framework } from '../../qj_common.ts';

type AdFactories = Required<
  Pick<MessengerApi, 'createBannerAd' | 'createInterstitialAd' | 'createRewardedVideoAd'>
>;

/** The SDK's adapter, which on this host makes the ad objects. */
export const adFactories = () => tovik.Platform.instance as unknown as AdFactories;

/** Preloads have no occasion, and report an empty serial. */
export const serialOf = ({ serial }: AdRequest): string => String(serial ?? '');

export const placementOf = ({ channel, code }: AdRequest): string => `${channel}&${code}`;

/** A step of an ad, with the two values that most of them carry. */
export function reportStep(common: Framework, id: number, request: AdRequest): void {
  common.tovik.reportEvent(id, serialOf(request), placementOf(request));
}

/** A show, with its number among the day's. */
export function reportShowNumber(
  common: Framework,
  id: number,
  request: AdRequest,
  nth: number,
  ending = '',
): void {
  common.tovik.reportEvent(id, request.code, `${nth}_${serialOf(request)}${ending}`);
}
