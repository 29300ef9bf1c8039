import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { record } from '../save/access.ts';

/** Below the top level, tapping the ad doubles a reward, on top of any double of the offer itself. */
export function withAdTap(amount: number, isClickAd: boolean): number {
  return isClickAd && record().level < TOP_LEVEL ? amount * 2 : amount;
}
