import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { cashTiers, MAIN_TIERS } from './cashTiers.ts';
import { type Condition, statusOfTier } from './withdrawalStatus.ts';

/** The withdrawal that a player is guided toward. */
export interface Goal {
  tier: CashOutRow;
  /** The page of the guide and of its entrance: the sign-in's tier comes first, then the main ones. */
  page: number;
  yuan: number;
  missing: Condition[];
  /** The tier before it can be withdrawn at once, and comes first. */
  isNext?: boolean;
}

/** The tiers that may follow one that is doubled. */
const NEXT_TIERS: Record<number, number[]> = {
  1: [2],
  2: [3, 30, 31],
  3: [3, 30, 31],
  30: [3, 30, 31],
  31: [],
};

/** The cheapest tier that is still open; undefined when there is nothing to advertise. */
export function nextGoal(): Goal | undefined {
  const [tier, next] = cashTiers({ withSignIn: true });
  const status = tier && statusOfTier(tier);
  if (!status) return undefined;
  const { yuan, missing, doubled } = status;
  const page = MAIN_TIERS.indexOf(tier.id) + 1;
  if (missing.length > 0 || !doubled) return { tier, page, yuan, missing };
  if (!next || !NEXT_TIERS[tier.id].includes(next.id)) return undefined;
  const { yuan: nextYuan = next.money, missing: nextMissing = [] } = statusOfTier(next) ?? {};
  const others = nextMissing.filter(({ need }) => need !== 'earlierTier');
  return { tier: next, page: page + 1, yuan: nextYuan, missing: others, isNext: true };
}
