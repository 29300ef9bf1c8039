import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { record } from '../save/access.ts';

export const isAdTapRewarded = () => record().level < TOP_LEVEL;

export function doubleForAdTap(amount: number, isClickAd: boolean): number {
  return isClickAd && isAdTapRewarded() ? amount * 2 : amount;
}
