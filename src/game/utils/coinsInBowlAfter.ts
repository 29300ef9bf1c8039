import type { CarConfig } from '../model/confvo/CarConfig.ts';

export function coinsInBowlAfter(
  periods: number,
  coins: number,
  { gold_output, gold_limit }: Pick<CarConfig, 'gold_output' | 'gold_limit'>,
): number {
  return Math.min(coins + periods * gold_output, gold_limit);
}
