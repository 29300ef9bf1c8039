import type { RankPrize } from '../../../src/game/model/confvo/activityRows.ts';

/** As the game is told. The activities' prizes grow with it. */
export const DAILY_PLAYERS = 8600;
/** The `type` of a prize in yuan. */
export const CASH_PRIZE_TYPE = 2;

/** The yuan that a place from 1 wins in an activity, by its table. */
export function cashPrizeOf(rows: { dau: readonly number[]; cash?: RankPrize[] }[], place: number): number {
  const prizes = rows.find(({ dau }) => dau[0] <= DAILY_PLAYERS && DAILY_PLAYERS <= dau[1])?.cash;
  const prize = prizes?.find(({ rank }) => rank[0] <= place && place <= rank[1]);
  return prize?.type === CASH_PRIZE_TYPE ? prize.num : 0;
}
