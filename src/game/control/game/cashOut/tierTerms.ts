import { GameDef } from '../../../def/GameDef.ts';
import type { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';

/** The conditions for withdrawing one of the sums in the cash-out center, and how many videos the player has watched for it. */
interface TierTerms {
  /** The backend's number for this sum. It can differ from the `id` in the table. */
  key: number;
  loginDay: number;
  level?: number;
  video: number;
  /** How many videos the player needs for the normal sum, which the backend hasn't doubled. Default: `video`. */
  singleVideo?: number;
  watched: number;
}

/**
 * Returns the conditions of the tier with this `id` in the table `CashOut`. Returns undefined for tiers that aren't listed
 * below, such as `LADDER_TIER`.
 */
export function tierTerms(id: number, counters: CashServerMessage): TierTerms | undefined {
  const countedByBackend = (key: 3 | 8 | 9) => ({
    ...GameDef[`GetCash_Need${key}`],
    key,
    video: counters[`NewCashOutVideoCountLimit${key}`],
    watched: counters[`NewCashOutVideoCount${key}`],
  });
  const tiers: Record<number, TierTerms | undefined> = {
    1: { ...GameDef.GetCash_Need1, key: 1, watched: counters.NewCashOutVideoCount1 },
    2: { ...GameDef.GetCash_Need2, key: 2, watched: counters.NewCashOutVideoCount2 },
    3: countedByBackend(3),
    30: countedByBackend(8),
    31: countedByBackend(9),
  };
  return tiers[id];
}
