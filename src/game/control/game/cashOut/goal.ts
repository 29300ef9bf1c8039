import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { cashTiers, TIERS_BY_PAGE } from './cashTiers.ts';
import { type Condition, statusOfTier } from './withdrawalStatus.ts';

/** The withdrawal that the lobby and the cash-out guide advertise. */
export interface Goal {
  tier: CashOutRow;
  /**
   * The number of the guide's page for this tier: 0 for the sign-in tier, then 1, 2 and so on, in the order of `TIERS_BY_PAGE`.
   */
  page: number;
  yuan: number;
  missing: Condition[];
  /** True if the player can already withdraw the tier before this one. */
  isNext?: boolean;
}

/**
 * If the player can already withdraw a tier, the next more expensive tier is advertised instead. For the id of each
 * withdrawable tier, this lists the ids that can be advertised instead. A tier in its own list has no effect.
 */
const NEXT_TIERS: Record<number, number[]> = {
  1: [2],
  2: [3, 30, 31],
  3: [3, 30, 31],
  30: [3, 30, 31],
  31: [],
};

/**
 * Returns the cheapest tier that isn't withdrawn yet. If the player can already withdraw it, and the backend
 * also offers to double its sum, returns the next more expensive tier. Returns undefined if there is nothing to advertise.
 */
export function nextGoal(): Goal | undefined {
  const [tier, next] = cashTiers({ withSignIn: true });
  const status = tier && statusOfTier(tier);
  if (!status) return undefined;
  const { yuan, missing, doubled } = status;
  const page = TIERS_BY_PAGE.indexOf(tier.id) + 1;
  if (missing.length > 0 || !doubled) return { tier, page, yuan, missing };
  if (!next || !NEXT_TIERS[tier.id].includes(next.id)) return undefined;
  const { yuan: nextYuan = next.money, missing: nextMissing = [] } = statusOfTier(next) ?? {};
  const others = nextMissing.filter(({ need }) => need !== 'earlierTier');
  return { tier: next, page: page + 1, yuan: nextYuan, missing: others, isNext: true };
}
