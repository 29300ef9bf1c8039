import { ConfigDef } from '../../../def/ConfigDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { NewCashOutMgr } from '../NewCashOutMgr.ts';
import { backend } from '../state/backend.ts';
import { cashOutCounters } from '../state/CashOutCounters.ts';
import { switches } from '../state/Switches.ts';

export const SIGN_IN_TIER = 18;
/** A newcomer withdraws it in the windows of his first days. */
export const FIRST_TIER = 1;
/** It pays nothing itself, but leads to the new player's ladder. */
export const LADDER_TIER = 29;
/** In their order, which is also that of their pages. */
export const MAIN_TIERS = [FIRST_TIER, 2, 3, 30, 31];
const UNLISTED_TIERS = [4, LADDER_TIER];

/** What the sign-in's tier takes. The backend may ask for more than the game knows of. */
export const signInTerms = { needed: GameDef.SignCash_Need1.signInCount };

export const loginDays = (): number => numberOf(backend.serverdata.LoginDayCount) || 1;

/** The tiers that are still open, cheapest first; that of the sign-in until the backend has counted it. */
export function cashTiers({ withSignIn = false } = {}): CashOutRow[] {
  const table = ConfigMgr.Inst.GetConfigByName(ConfigDef.CashOut) ?? [];
  const hasSignIn = withSignIn && !backend.cashServerMessage.CashOutCountNew[SIGN_IN_TIER];
  return table
    .filter(row => row.type === 1 && cashOutCounters.checkCanGot(row) && !UNLISTED_TIERS.includes(row.id))
    .filter(row => hasSignIn || row.id !== SIGN_IN_TIER)
    .sort((a, b) => a.money - b.money);
}

/** Those of the center. What a sign-in has earned comes before the first tier. */
export function centerTiers(): CashOutRow[] {
  const tiers = cashTiers({ withSignIn: backend.cashServerMessage.SignInCount >= signInTerms.needed });
  const isFirstDrawn = switches.newCashOutOpenFlag && NewCashOutMgr.Inst.areDrawsDone;
  return tiers.filter(({ id }) => id !== FIRST_TIER || !isFirstDrawn);
}

/** It leads to its steps as soon as its days are reached. */
export const isLadderReached = (): boolean => loginDays() >= GameDef.GetCash_Need10.loginDay;
