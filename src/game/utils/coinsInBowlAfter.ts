import type { CarConfig } from '../model/confvo/CarConfig.ts';

/**
 * Returns how many coins are in the bowl after some periods. In each period, `gold_output` coins fall into it, until it is
 * full.
 */
export function coinsInBowlAfter(
  periods: number,
  coins: number,
  { gold_output, gold_limit }: Pick<CarConfig, 'gold_output' | 'gold_limit'>,
): number {
  return Math.min(coins + periods * gold_output, gold_limit);
}
