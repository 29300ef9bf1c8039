import type { CarConfig } from '../model/confvo/CarConfig.ts';

/** What a level's bowl holds after so many more of the periods in which one coin falls into it. */
export function coinsInBowlAfter(
  periods: number,
  coins: number,
  { gold_output, gold_limit }: Pick<CarConfig, 'gold_output' | 'gold_limit'>,
): number {
  return Math.min(coins + periods * gold_output, gold_limit);
}
