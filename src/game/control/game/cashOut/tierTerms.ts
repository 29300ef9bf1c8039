import { GameDef } from '../../../def/GameDef.ts';
import type { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';

/** The conditions of a tier, and how many videos the backend has counted for it. */
interface TierTerms {
  /** The backend's number for this tier. It can differ from the tier's `id` in the table. */
  key: number;
  loginDay: number;
  level?: number;
  video: number;
  /** How many videos the player needs if the backend doesn't double the tier's sum. Default: `video`. */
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
