import { record } from '../save/access.ts';

const AD_TAP_BELOW_LEVEL = 49;

/** Tapping the ad doubles a reward, on top of any double of the offer itself. */
export function withAdTap(amount: number, isClickAd: boolean): number {
  return isClickAd && record().level < AD_TAP_BELOW_LEVEL ? amount * 2 : amount;
}
