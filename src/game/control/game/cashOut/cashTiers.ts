import { ConfigDef } from '../../../def/ConfigDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { CashOutRow } from '../../../model/confvo/moneyRows.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { GameMgr } from '../GameMgr.ts';
import { type TierTerms, tierTerms } from './tierTerms.ts';

export const SIGN_IN_TIER = 18;
/** A newcomer withdraws it in the windows of his first days. */
export const FIRST_TIER = 1;
/** It pays nothing itself, but leads to the new player's ladder. */
export const LADDER_TIER = 29;
const NEVER_LISTED = [4, LADDER_TIER];
/** The tiers for which a new user needs no videos. */
const EASED_FOR_NEW_USERS = [2, 3];

const SIGN_IN_ROW: CashOutRow = {
  id: SIGN_IN_TIER,
  type: 1,
  money: 0.3,
  moneyDes: '0.3元',
  doubleMoneyDes: '',
  isOnlyOne: 1,
  sendToServer: 1,
  friendid: 0,
};

export enum TierState {
  unmet,
  single,
  double,
}

/** How far the player has come toward a tier. What is still missing is a number above 0. */
export interface TierStanding extends TierTerms {
  daysLeft: number;
  levelsLeft: number;
  videosLeft: number;
  /** The double amount is on offer. */
  isDoubled: boolean;
  extraDays: number;
  extraVideos: number;
  state: TierState;
}

export const loginDays = (): number => numberOf(GameMgr.Inst.serverdata.LoginDayCount) || 1;

/** The tiers that are still open, cheapest first; that of the sign-in until the backend has counted it. */
export function cashTiers({ withSignIn = false } = {}): CashOutRow[] {
  const game = GameMgr.Inst;
  const table = ConfigMgr.Inst.GetConfigByName(ConfigDef.CashOut) ?? [];
  if (table[0]?.id !== SIGN_IN_TIER) table.unshift(SIGN_IN_ROW);
  const hasSignIn = withSignIn && !game.cashServerMessage.CashOutCountNew[SIGN_IN_TIER];
  return table
    .filter(row => row.type === 1 && game.checkCanGot(row) && !NEVER_LISTED.includes(row.id))
    .filter(row => hasSignIn || row.id !== SIGN_IN_TIER)
    .sort((a, b) => a.money - b.money);
}

/** Of the five main tiers only. */
export function standingIn(id: number): TierStanding | undefined {
  const { cashServerMessage: counters, serverdata } = GameMgr.Inst;
  const terms = tierTerms(id, counters);
  if (!terms) return undefined;
  const { key, loginDay, level = 0, video, singleVideo = video, watched } = terms;
  const daysLeft = loginDay - loginDays();
  const levelsLeft = level - counters.UserLevel;
  const videosLeft = singleVideo - watched;
  const isDoubled = Boolean(counters.DoubleCashTimes[key]);
  const extraDays = numberOf(counters.DoubleCashLoginDayCounts[key]) ?? 0;
  const extraVideos = numberOf(counters.DoubleCashVideoCounts[key]) ?? 0;

  const isEased = numberOf(serverdata.IsOldUser1) === 0 && EASED_FOR_NEW_USERS.includes(id);
  let state = TierState.unmet;
  if (levelsLeft <= 0 && daysLeft <= 0 && (videosLeft <= 0 || isEased)) state = TierState.single;
  if (
    levelsLeft <= 0 &&
    isDoubled &&
    extraDays >= GameDef.GetCash_Double_extraNeedDay &&
    extraVideos >= video
  )
    state = TierState.double;
  return { ...terms, daysLeft, levelsLeft, videosLeft, isDoubled, extraDays, extraVideos, state };
}

export function tierState(id: number): TierState {
  if (id !== LADDER_TIER) return standingIn(id)?.state ?? TierState.unmet;
  return loginDays() >= GameDef.GetCash_Need10.loginDay ? TierState.single : TierState.unmet;
}
