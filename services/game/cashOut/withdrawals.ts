import { CashOut, NewPlayerCashOut } from '../../../resources/tables/sources/money.ts';
import { GameDef } from '../../../src/game/def/GameDef.ts';
import type { Actions, Call } from '../../action.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { dayOf } from '../shared/calendar.ts';
import { type Payout, payPacket, withdraw } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { SIGN_IN_TIER_ID, VIDEOS_NEEDED_BY_TIER } from './tiers.ts';

const PAYOUT_REASON = 'tier';
/** The most that all players together can withdraw in a day. */
const DAILY_FUND_YUAN = 10_000;

/** The sum of a withdrawal, and its conditions. The first unmet condition decides the `error` in the reply. */
interface Conditions {
  yuan: number;
  unmet: [isUnmet: boolean, error: Refusal][];
}

interface Tier {
  /** The id of this withdrawal in the table `CashOut`. */
  row: number;
  loginDay: number;
  level?: number;
  /** How many videos the player needs to be paid twice the sum. */
  video: number;
  /** How many videos the player needs to be paid the normal sum. Default: `video`. */
  singleVideo?: number;
  /** The withdrawal that must be paid before this one. */
  after?: number;
}

/** Returns the conditions of the regular withdrawals. The keys are the ids that the game sends as `cashId`. */
function tiersFor({ profile }: PlayerRecord): Record<number, Tier | undefined> {
  // Only `isOld` players need videos for the normal sum of withdrawals 2 and 3. For twice the sum, all players need videos.
  const videosOnlyIfOld = profile.isOld ? {} : { singleVideo: 0 };
  return {
    1: { row: 1, ...GameDef.GetCash_Need1 },
    2: { row: 2, ...GameDef.GetCash_Need2, ...videosOnlyIfOld },
    3: { row: 3, ...GameDef.GetCash_Need3, video: VIDEOS_NEEDED_BY_TIER[3], ...videosOnlyIfOld, after: 2 },
    8: { row: 30, ...GameDef.GetCash_Need8, video: VIDEOS_NEEDED_BY_TIER[8], after: 3 },
    9: { row: 31, ...GameDef.GetCash_Need9, video: VIDEOS_NEEDED_BY_TIER[9], after: 8 },
  };
}

const yuanOf = (rowId: number) => CashOut.rows.find(row => row.id === rowId)!.money;

function conditionsForDouble(
  { cashOut }: PlayerRecord,
  id: number,
  days: number,
  videos: number,
): Conditions['unmet'] {
  return [
    [!cashOut.doubled[id], Refusal.ConditionsNotMet],
    [cashOut.doubleDays[id] < days, Refusal.TooFewDays],
    [cashOut.doubleVideos[id] < videos, Refusal.TooFewVideos],
  ];
}

function tierConditions(player: PlayerRecord, id: number, isDouble: boolean): Conditions | undefined {
  const tier = tiersFor(player)[id];
  if (!tier) return undefined;
  const { profile, cashOut } = player;
  const { row, loginDay, level = 0, video, singleVideo = video, after } = tier;
  const levelTooLow: Conditions['unmet'][0] = [profile.level < level, Refusal.LevelTooLow];
  const unmet: Conditions['unmet'] = isDouble
    ? [...conditionsForDouble(player, id, GameDef.GetCash_Double_extraNeedDay, video), levelTooLow]
    : [
        [profile.loginDays < loginDay, id === 1 ? Refusal.TooEarly : Refusal.TooFewDays],
        levelTooLow,
        [after !== undefined && !cashOut.draws[after], Refusal.EarlierTierFirst],
        [cashOut.videos[id] < singleVideo, Refusal.TooFewVideos],
      ];
  return { yuan: yuanOf(row), unmet };
}

function stepConditions(player: PlayerRecord, id: number, isDouble: boolean): Conditions | undefined {
  const { profile, cashOut } = player;
  const index = NewPlayerCashOut.rows.findIndex(row => row.serverID === id);
  if (index < 0) return undefined;
  const step = NewPlayerCashOut.rows[index];
  const unmet: Conditions['unmet'] = [
    [profile.loginDays < GameDef.GetCash_Need10.loginDay, Refusal.ConditionsNotMet],
    [
      NewPlayerCashOut.rows.slice(0, index).some(row => !cashOut.draws[row.serverID]),
      Refusal.EarlierTierFirst,
    ],
    [cashOut.ladderDays[id] < step.days, Refusal.TooFewDays],
    [cashOut.videos[id] < step.video, Refusal.TooFewVideos],
    ...(isDouble ? conditionsForDouble(player, id, step.login, step.doubleVideo) : []),
  ];
  return { yuan: step.money, unmet };
}

function signInConditions({ cashOut }: PlayerRecord, id: number, isDouble: boolean): Conditions | undefined {
  if (id !== SIGN_IN_TIER_ID || isDouble) return undefined;
  return { yuan: yuanOf(SIGN_IN_TIER_ID), unmet: [[cashOut.signIns < 1, Refusal.NotSignedIn]] };
}

function limitsReached(call: Call, yuan: number): Conditions['unmet'] {
  const { timesADay, yuanADay, yuanInAll } = call.player.cashOut.limits;
  const withThis = (payouts: Payout[]) => payouts.reduce((sum, payout) => sum + payout.yuan, yuan);
  const isToday = ({ time }: Payout) => dayOf(time) === dayOf(call.now);
  const own = call.player.payouts.filter(({ reason }) => reason.startsWith(PAYOUT_REASON));
  const ofAll = call.openids().flatMap(openid => call.playerOf(openid).payouts);
  return [
    [own.filter(isToday).length >= timesADay, Refusal.DailyCountReached],
    [withThis(own.filter(isToday)) > yuanADay, Refusal.DailyAmountReached],
    [withThis(own) > yuanInAll, Refusal.TotalAmountReached],
    [withThis(ofAll.filter(isToday)) > DAILY_FUND_YUAN, Refusal.DailyFundEmpty],
  ];
}

export const withdrawalActions: Actions = {
  'redMoneyDrawNew.action': call => {
    const { player, params } = call;
    const id = Number(params.cashId);
    const isDouble = params.isDouble === '1';
    const conditions =
      tierConditions(player, id, isDouble) ??
      stepConditions(player, id, isDouble) ??
      signInConditions(player, id, isDouble);
    if (!conditions) return { error: Refusal.ConditionsNotMet };
    if (player.cashOut.draws[id]) return { error: Refusal.PaidBefore };
    const yuan = conditions.yuan * (isDouble ? 2 : 1);
    const refusal = [...conditions.unmet, ...limitsReached(call, yuan)].find(([isUnmet]) => isUnmet);
    if (refusal) return { error: refusal[1] };
    const outcome = withdraw(call, `${PAYOUT_REASON} ${id}`, yuan, () => {
      player.cashOut.draws[id] = 1;
    });
    if (outcome.error) return outcome;
    return { error: 0, RedMoney: player.profile.balance ?? 0, Draw: JSON.stringify({ yuan }) };
  },

  'levelUpFailDraw.action': call => ({
    ...payPacket(call, 'main packet', call.player.cashOut),
    VideoCount: call.player.newcomer.videos,
  }),
};
