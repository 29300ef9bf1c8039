import { GameDef } from '../../../def/GameDef.ts';
import type { CashServerMessage } from '../../../model/datavo/CashServerMessage.ts';

/** What a tier asks for, and the videos that the backend has counted toward it. */
interface TierTerms {
  /** Its id at the backend. */
  key: number;
  loginDay: number;
  level?: number;
  video: number;
  /** Where the single amount takes fewer videos than the double. */
  singleVideo?: number;
  watched: number;
}

/** By the row's id. The last tier is not among them: it asks for login days alone. */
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
