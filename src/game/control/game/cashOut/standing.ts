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
import { cashOutCounters } from '../state/CashOutCounters.ts';
import { FIRST_TIER, LADDER_TIER, loginDays, SIGN_IN_TIER, signIns } from './cashTiers.ts';
import { tierTerms } from './tierTerms.ts';

export type Need = 'signIns' | 'days' | 'waitMs' | 'level' | 'earlierTier' | 'videos' | 'balance';

/** One of the things that a withdrawal takes. */
export interface Condition {
  need: Need;
  has: number;
  asked: number;
  /** 0 once it is met. */
  left: number;
}

/** What a withdrawal still needs. Screens only word it. */
export interface Standing {
  /** What would be paid now: the double as soon as all is met that it takes. */
  yuan: number;
  isDouble: boolean;
  /** All but the balance. */
  conditions: Condition[];
  /** The same for the double amount, where that is on offer. */
  doubled?: Condition[];
  /** First things first. Without any, the backend can be asked to pay. */
  missing: Condition[];
  /** What the double takes beyond that, while it is on offer and not yet reached. */
  missingForDouble: Condition[];
}

/** The tier that has to be withdrawn before the single amount. */
const EARLIER: Record<number, number | undefined> = { 3: 2, 30: 3, 31: 30 };
/** The tiers for which a new user needs no videos. */
const EASED_FOR_NEW_USERS = [2, 3];

/** Where two of them count the same, the one that takes longer. */
export function unmet(conditions: Condition[] = []): Condition[] {
  const longest = new Map<Need, Condition>();
  for (const condition of conditions)
    if (condition.left > (longest.get(condition.need)?.left ?? 0)) longest.set(condition.need, condition);
  return [...longest.values()];
}

function condition(need: Need, has: number | undefined, asked: number): Condition {
  return { need, has: has ?? 0, asked, left: Math.max(0, roundToCents(asked - (has ?? 0))) };
}

function judge(money: number, conditions: Condition[], doubled?: Condition[]): Standing {
  const balanceFor = (yuan: number) => condition('balance', GameDataMgr.Inst.RedBag, yuan);
  const isDouble = doubled !== undefined && unmet(doubled).length === 0;
  const yuan = isDouble ? 2 * money : money;
  const missing = unmet([...(isDouble ? [] : conditions), balanceFor(yuan)]);
  const missingForDouble = doubled && !isDouble ? unmet([...doubled, balanceFor(2 * money)]) : [];
  return { yuan, isDouble, conditions, doubled, missing, missingForDouble };
}

/** Undefined for a tier that nobody can withdraw. */
export function standingIn({ id, money }: CashOutRow): Standing | undefined {
  const { cashServerMessage: counters, serverdata } = backend;
  if (id === SIGN_IN_TIER) return judge(money, [condition('signIns', counters.SignInCount, signIns.needed)]);
  if (id === LADDER_TIER) return standingOnLadder();
  const forNewcomer = id === FIRST_TIER ? standingOfNewcomer() : undefined;
  const terms = tierTerms(id, counters);
  if (forNewcomer || !terms) return forNewcomer;

  const { key, loginDay, level, video, singleVideo = video, watched } = terms;
  const videos = condition('videos', watched, singleVideo);
  if (numberOf(serverdata.IsOldUser1) === 0 && EASED_FOR_NEW_USERS.includes(id)) videos.left = 0;
  const earlier = ConfigMgr.Inst.GetCashOutConfigByID(EARLIER[id] ?? 0);
  const isEarlierOpen = earlier && cashOutCounters.checkCanGot(earlier);
  const levels = level ? [condition('level', counters.UserLevel, level)] : [];
  const doubled = [
    condition('days', counters.DoubleCashLoginDayCounts[key], GameDef.GetCash_Double_extraNeedDay),
    condition('videos', counters.DoubleCashVideoCounts[key], video),
    ...levels,
  ];
  const conditions = [
    condition('days', loginDays(), loginDay),
    ...levels,
    ...(isEarlierOpen ? [condition('earlierTier', 0, 1)] : []),
    videos,
  ];
  return judge(money, conditions, counters.DoubleCashTimes[key] ? doubled : undefined);
}

/** The days of a step begin only after those that open the ladder. */
export function standingOfStep(step: NewPlayerCashOutRow, daysToLadder = 0): Standing {
  const { cashServerMessage: counters } = backend;
  const key = step.serverID;
  const conditions = [
    condition('days', counters.CashOutNormalLoginDayCounts[key], daysToLadder + step.days),
    condition('videos', counters.CashOutNormalVideoCounts[key], step.video),
  ];
  const doubled = [
    condition('days', counters.DoubleCashLoginDayCounts[key], step.login),
    condition('videos', counters.DoubleCashVideoCounts[key], step.doubleVideo),
    ...conditions,
  ];
  return judge(step.money, conditions, counters.DoubleCashTimes[key] ? doubled : undefined);
}

export function standingOfOffer({ money, video }: NewCashOutRow): Standing {
  return judge(money, [condition('videos', backend.cashServerMessage.RegisterUserVideoCount, video)]);
}

/** In the draw that is next, while one is left. */
export function standingOfDraw(): Standing | undefined {
  const { cashServerMessage: counters } = backend;
  const draw = NewCashOutMgr.Inst.getNewCashOutDataForSecondDay_Small();
  return (
    draw &&
    judge(draw.money, [
      condition('days', loginDays(), loginDays() + NewCashOutMgr.Inst.daysToDraws),
      condition('waitMs', 0, counters.RegisterUserCashCountDown),
      condition('videos', counters.RegisterUserSplitVideoCount, draw.video),
    ])
  );
}

/** While offers and draws stand in for the first tier. */
export function standingOfNewcomer(): Standing | undefined {
  const rules = NewCashOutMgr.Inst;
  const state = rules.getNewCashOutState();
  if (state === NewCashOutState.MainCashOut) return undefined;
  const offer = state === NewCashOutState.First && rules.getNewCashOutDataForFirstDay();
  return offer ? standingOfOffer(offer) : standingOfDraw();
}

/** In its next step: the tier itself pays nothing. */
function standingOnLadder(): Standing | undefined {
  const step = ConfigMgr.Inst.GetNewPlayerCashOutConfigList()[record().newPlayerCashOutList.length];
  return step && standingOfStep(step, Math.max(0, GameDef.GetCash_Need10.loginDay - loginDays()));
}
