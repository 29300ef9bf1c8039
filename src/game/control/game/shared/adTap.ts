import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { record } from '../save/access.ts';

/** At the top level a tap on the ad brings nothing. */
export const isAdTapRewarded = () => record().level < TOP_LEVEL;

/** Tapping the ad doubles a reward, on top of any double of the offer itself. */
export function doubleForAdTap(amount: number, isClickAd: boolean): number {
  return isClickAd && isAdTapRewarded() ? amount * 2 : amount;
}
