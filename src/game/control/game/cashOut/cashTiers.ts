import { ConfigDef } from '../../../def/ConfigDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { NewCashOutState } from '../../../def/NewCashOutState.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { NewCashOutMgr } from '../NewCashOutMgr.ts';
import { backend } from '../state/backend.ts';
import { switches } from '../state/Switches.ts';
import { cashOutCounters } from './CashOutCounters.ts';

/** The tier for players who check in on enough days. A tier is one of the sums that can be withdrawn in the cash-out center. */
export const SIGN_IN_TIER = 18;
/** During a player's first days, special withdrawals (offers and draws) replace this tier. */
export const FIRST_TIER = 1;
/** This tier itself pays nothing. It opens the ladder, a series of small withdrawals. */
export const LADDER_TIER = 29;
/** The tiers that have a page of their own in the cash-out guide and similar windows, in the order of these pages. */
export const TIERS_BY_PAGE = [FIRST_TIER, 2, 3, 30, 31];
const UNLISTED_TIERS = [4, LADDER_TIER];

/**
 * On how many days the player must check in, by watching a video, to withdraw `SIGN_IN_TIER`. Grows if the backend says that
 * this isn't enough.
 */
export const signInTerms = { needed: GameDef.SignCash_Need1.signInCount };

export const loginDays = (): number => numberOf(backend.serverdata.LoginDayCount) || 1;

/**
 * Whether the player can still withdraw the tier. `FIRST_TIER` stands for all draws of a new player, but counts as withdrawn
 * after the first draw. So keep it open until the last draw is made.
 */
function isOpen(tier: CashOutRow): boolean {
  const hasDraws = NewCashOutMgr.Inst.getNewCashOutState() === NewCashOutState.Second;
  return (tier.id === FIRST_TIER && hasDraws) || cashOutCounters.checkCanGot(tier);
}

/**
 * Returns the tiers (sums in the cash-out center) that the player hasn't withdrawn yet, cheapest first. `withSignIn` adds
 * `SIGN_IN_TIER`.
 */
export function cashTiersNotWithdrawn({ withSignIn = false } = {}): CashOutRow[] {
  const table = ConfigMgr.Inst.GetConfigByName(ConfigDef.CashOut) ?? [];
  const hasSignIn = withSignIn && !backend.cashServerMessage.CashOutCountNew[SIGN_IN_TIER];
  return table
    .filter(row => row.type === 1 && isOpen(row) && !UNLISTED_TIERS.includes(row.id))
    .filter(row => hasSignIn || row.id !== SIGN_IN_TIER)
    .sort((a, b) => a.money - b.money);
}

/** Returns the sums that the cash-out center shows. */
export function centerTiers(): CashOutRow[] {
  const tiers = cashTiersNotWithdrawn({
    withSignIn: backend.cashServerMessage.SignInCount >= signInTerms.needed,
  });
  // For new players, the first tier stands for several special withdrawals. Hide it when they have made all of them.
  const isFirstDrawn = switches.newCashOutOpenFlag && NewCashOutMgr.Inst.areSecondDayDrawsDone;
  return tiers.filter(({ id }) => id !== FIRST_TIER || !isFirstDrawn);
}

export const isLadderReached = (): boolean => loginDays() >= GameDef.GetCash_Need10.loginDay;
