import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { cashTiersNotWithdrawn, TIERS_BY_PAGE } from './cashTiers.ts';
import {
  balanceFor,
  type Condition,
  statusOfTier,
  tierToShowFirst,
  unmetConditions,
} from './withdrawalStatus.ts';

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

/** Lists for each tier (a sum in the cash-out center) the tiers that can be advertised after it. */
const NEXT_TIERS: Record<number, number[]> = {
  1: [2],
  2: [3, 30, 31],
  3: [3, 30, 31],
  30: [3, 30, 31],
  31: [],
};

/**
 * Returns the withdrawal to advertise: the cheapest tier that the player hasn't withdrawn yet, or the tier after it. If the
 * cheapest one is a new player's next draw that isn't ready yet, returns another tier that is. Returns undefined if there is
 * nothing to advertise.
 */
export function nextGoal(): Goal | undefined {
  const tiers = cashTiersNotWithdrawn({ withSignIn: true });
  const [cheapest, next] = tiers;
  const tier = tierToShowFirst(tiers);
  const status = tier && statusOfTier(tier);
  if (!status) return undefined;
  const { yuan, missing, doubled } = status;
  const page = TIERS_BY_PAGE.indexOf(tier.id) + 1;
  if (missing.length > 0 || !doubled || tier !== cheapest) return { tier, page, yuan, missing };
  if (!next || !NEXT_TIERS[tier.id].includes(next.id)) return undefined;
  const { yuan: nextYuan = next.money, missing: nextMissing = [] } = statusOfTier(next) ?? {};
  const others = nextMissing.filter(({ need }) => need !== 'earlierTier');
  // The earlier withdrawal will be taken off the balance, too.
  others.push(balanceFor(yuan + nextYuan));
  return { tier: next, page: page + 1, yuan: nextYuan, missing: unmetConditions(others), isNext: true };
}
