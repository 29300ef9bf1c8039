import { GameDef } from '../../../def/GameDef.ts';
import { NewCashOutState } from '../../../def/NewCashOutState.ts';
import type { CashOutRow, NewCashOutRow, NewPlayerCashOutRow } from '../../../model/confvo/moneyRows.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { NewCashOutMgr } from '../NewCashOutMgr.ts';
import { record } from '../save/access.ts';
import { roundToCents } from '../save/money.ts';
import { backend } from '../state/backend.ts';
import { cashOutCounters } from './CashOutCounters.ts';
import { FIRST_TIER, LADDER_TIER, loginDays, SIGN_IN_TIER, signInTerms } from './cashTiers.ts';
import { tierTerms } from './tierTerms.ts';

export type Need = 'signIns' | 'days' | 'waitMs' | 'level' | 'earlierTier' | 'videos' | 'balance';

/** A condition for a withdrawal, such as a number of watched videos. */
export interface Condition {
  need: Need;
  has: number;
  required: number;
  /** How much is missing. 0 if the condition is met. */
  left: number;
}

/**
 * Which conditions for a withdrawal are met. Screens turn this into texts, but don't calculate anything.
 *
 * The backend can offer to double the sum of a withdrawal. The player then gets either the single sum or the double sum, and
 * each has its own conditions.
 */
export interface WithdrawalStatus {
  /** The sum that would be paid now. This is the double sum if all its conditions are met. */
  yuan: number;
  isDouble: boolean;
  /** All conditions for the normal sum (not doubled), except the balance. */
  conditions: Condition[];
  /** All conditions for the double sum, except the balance. Undefined if the backend doesn't offer it. */
  doubled?: Condition[];
  /** The unmet conditions for `yuan`, including the balance. If there are none, the withdrawal can be requested. */
  missing: Condition[];
  /**
   * The unmet conditions for doubling the sum, including the balance. Empty if `yuan` is already doubled, or if the backend
   * doesn't offer to double it.
   */
  missingForDouble: Condition[];
}

/**
 * For some tiers (the keys), the player must first withdraw another tier (the value). This isn't necessary if the backend
 * doubles the tier's sum.
 */
const TIER_REQUIRED_BEFORE: Record<number, number | undefined> = { 3: 2, 30: 3, 31: 30 };
/** The ids of the tiers for which new users need no videos. The backend decides who counts as a new user. */
const TIERS_WITHOUT_VIDEOS_FOR_NEW_USERS = [2, 3];

/**
 * Returns the conditions that aren't met yet. If several of them have the same `need`, returns only the one with the most left.
 */
export function unmetConditions(conditions: Condition[] = []): Condition[] {
  const longest = new Map<Need, Condition>();
  for (const condition of conditions)
    if (condition.left > (longest.get(condition.need)?.left ?? 0)) longest.set(condition.need, condition);
  return [...longest.values()];
}

function newCondition(need: Need, has: number | undefined, required: number): Condition {
  return { need, has: has ?? 0, required, left: Math.max(0, roundToCents(required - (has ?? 0))) };
}

/** Returns the condition that the balance covers this sum. */
export const balanceFor = (yuan: number) => newCondition('balance', GameDataMgr.Inst.RedBag, yuan);

function newStatus(money: number, conditions: Condition[], doubled?: Condition[]): WithdrawalStatus {
  const isDouble = doubled !== undefined && unmetConditions(doubled).length === 0;
  const yuan = isDouble ? 2 * money : money;
  const missing = unmetConditions([...(isDouble ? [] : conditions), balanceFor(yuan)]);
  const missingForDouble = doubled && !isDouble ? unmetConditions([...doubled, balanceFor(2 * money)]) : [];
  return { yuan, isDouble, conditions, doubled, missing, missingForDouble };
}

/** Returns undefined if the tier can't be withdrawn at all. */
export function statusOfTier({ id, money }: CashOutRow): WithdrawalStatus | undefined {
  const { cashServerMessage: counters, serverdata } = backend;
  if (id === SIGN_IN_TIER)
    return newStatus(money, [newCondition('signIns', counters.SignInCount, signInTerms.needed)]);
  if (id === LADDER_TIER) return statusOfLadder();
  const forNewcomer = id === FIRST_TIER ? statusOfNewcomer() : undefined;
  const terms = tierTerms(id, counters);
  if (forNewcomer || !terms) return forNewcomer;

  const { key, loginDay, level, video, singleVideo = video, watched } = terms;
  const videos = newCondition('videos', watched, singleVideo);
  if (numberOf(serverdata.IsOldUser1) === 0 && TIERS_WITHOUT_VIDEOS_FOR_NEW_USERS.includes(id))
    videos.left = 0;
  const earlier = ConfigMgr.Inst.GetCashOutConfigByID(TIER_REQUIRED_BEFORE[id] ?? 0);
  const isEarlierOpen = earlier && cashOutCounters.checkCanGot(earlier);
  const levels = level ? [newCondition('level', counters.UserLevel, level)] : [];
  const doubled = [
    newCondition('days', counters.DoubleCashLoginDayCounts[key], GameDef.GetCash_Double_extraNeedDay),
    newCondition('videos', counters.DoubleCashVideoCounts[key], video),
    ...levels,
  ];
  const conditions = [
    newCondition('days', loginDays(), loginDay),
    ...levels,
    ...(isEarlierOpen ? [newCondition('earlierTier', 0, 1)] : []),
    videos,
  ];
  return newStatus(money, conditions, counters.DoubleCashTimes[key] ? doubled : undefined);
}

/**
 * Returns which of these tiers to show first. This is the first one, unless it is a new player's next draw that isn't ready yet
 * while another tier is. `FIRST_TIER` stands for this draw.
 */
export function tierToShowFirst(tiers: CashOutRow[]): CashOutRow | undefined {
  const isReady = (tier: CashOutRow) => statusOfTier(tier)?.missing.length === 0;
  const [first] = tiers;
  const isWaitingDraw = first?.id === FIRST_TIER && statusOfNewcomer() !== undefined && !isReady(first);
  return (isWaitingDraw && tiers.find(isReady)) || first;
}

/**
 * Returns which conditions are met for a step of the ladder, a series of small withdrawals. `daysToLadder` is how many login
 * days are missing until the ladder opens.
 */
export function statusOfStep(step: NewPlayerCashOutRow, daysToLadder = 0): WithdrawalStatus {
  const { cashServerMessage: counters } = backend;
  const key = step.serverID;
  const conditions = [
    // The backend doesn't count login days before the ladder (this series of withdrawals) opens. So add the days that are
    // left until then.
    newCondition('days', counters.CashOutNormalLoginDayCounts[key], daysToLadder + step.days),
    newCondition('videos', counters.CashOutNormalVideoCounts[key], step.video),
  ];
  const doubled = [
    newCondition('days', counters.DoubleCashLoginDayCounts[key], step.login),
    newCondition('videos', counters.DoubleCashVideoCounts[key], step.doubleVideo),
    ...conditions,
  ];
  return newStatus(step.money, conditions, counters.DoubleCashTimes[key] ? doubled : undefined);
}

export function statusOfOffer({ money, video }: NewCashOutRow): WithdrawalStatus {
  return newStatus(money, [newCondition('videos', backend.cashServerMessage.RegisterUserVideoCount, video)]);
}

/** Returns the status of the next withdrawal after a newcomer's first day, or undefined if there is none left. */
export function statusOfDraw(): WithdrawalStatus | undefined {
  const { cashServerMessage: counters } = backend;
  const draw = NewCashOutMgr.Inst.getNewCashOutDataForSecondDay_Small();
  return (
    draw &&
    newStatus(draw.money, [
      newCondition('days', loginDays(), loginDays() + NewCashOutMgr.Inst.daysUntilDraws),
      newCondition('waitMs', 0, counters.RegisterUserCashCountDown),
      newCondition('videos', counters.RegisterUserSplitVideoCount, draw.video),
    ])
  );
}

/** Returns the status of the next special withdrawal for new players. Returns undefined if there is none. */
export function statusOfNewcomer(): WithdrawalStatus | undefined {
  const rules = NewCashOutMgr.Inst;
  const state = rules.getNewCashOutState();
  if (state === NewCashOutState.MainCashOut) return undefined;
  const offer = state === NewCashOutState.First && rules.getNewCashOutDataForFirstDay();
  return offer ? statusOfOffer(offer) : statusOfDraw();
}

/** Returns the status of the next step of the ladder, a series of small withdrawals. Returns undefined after the last step. */
function statusOfLadder(): WithdrawalStatus | undefined {
  const step = ConfigMgr.Inst.GetNewPlayerCashOutConfigList()[record().newPlayerCashOutList.length];
  return step && statusOfStep(step, Math.max(0, GameDef.GetCash_Need10.loginDay - loginDays()));
}
