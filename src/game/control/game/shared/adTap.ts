import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { record } from '../save/access.ts';

/** At the top level a tap on the ad brings nothing. */
export const doublesForTap = () => record().level < TOP_LEVEL;

/** Tapping the ad doubles a reward, on top of any double of the offer itself. */
export function withAdTap(amount: number, isClickAd: boolean): number {
  return isClickAd && doublesForTap() ? amount * 2 : amount;
}
