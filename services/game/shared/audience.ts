import type { RankPrize } from '../../../src/game/model/confvo/activityRows.ts';

/** The number of daily players that the backend reports to the game. With more players, activities pay higher prizes. */
export const DAILY_PLAYERS = 8600;
/** The `type` of a prize in yuan. */
export const CASH_PRIZE_TYPE = 2;

/** Returns the prize for a place in a ranking, in yuan. The best place is 1. `rows` is the activity's prize table. */
export function cashPrizeOf(rows: { dau: readonly number[]; cash?: RankPrize[] }[], place: number): number {
  const prizes = rows.find(({ dau }) => dau[0] <= DAILY_PLAYERS && DAILY_PLAYERS <= dau[1])?.cash;
  const prize = prizes?.find(({ rank }) => rank[0] <= place && place <= rank[1]);
  return prize?.type === CASH_PRIZE_TYPE ? prize.num : 0;
}
