import { CashOut, NewPlayerCashOut } from '../../../resources/tables/sources/money.ts';
import { GameDef } from '../../../src/game/def/GameDef.ts';
import type { Call } from '../../action.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { packetState } from '../shared/payouts.ts';
import { todayOf } from '../shared/today.ts';

type Id = number | string;
type Counts = Record<Id, number>;

/** How many videos some withdrawals need, by their ids. For the others, the number is in the game's own tables. */
export const VIDEOS_NEEDED_BY_TIER = { 3: 50, 8: 120, 9: 250 };
/** The id of the withdrawal that needs only a sign-in. The player signs in by watching a video. */
export const SIGN_IN_TIER_ID = 18;

const tierIds = () => [...new Set(CashOut.rows.map(row => row.sendToServer))];
const stepIds = () => NewPlayerCashOut.rows.map(row => row.serverID);
const zeros = (ids: Id[]): Counts => Object.fromEntries(ids.map(id => [id, 0]));
const pickCounts = (counts: Counts, ids: Id[]): Counts => Object.fromEntries(ids.map(id => [id, counts[id]]));

/** Creates the counters that decide which withdrawals are allowed. The keys of the maps are the ids of withdrawals. */
export function newCashOut() {
  const ids = [...tierIds(), ...stepIds()];
  return {
    /** The money in the lobby's red packet. Videos fill it, except those of single features such as the quiz. */
    packetCents: 0,
    signIns: 0,
    videos: zeros(ids),
    ladderDays: zeros(stepIds()),
    /** For each withdrawal: 1 if the backend offers to pay twice the sum. */
    doubled: zeros(ids),
    doubleDays: zeros(ids),
    doubleVideos: zeros(ids),
    /** The most that the cash-out center pays to one player. */
    limits: { timesADay: 3, yuanADay: 30, yuanInAll: 100 },
    draws: zeros([...ids, SIGN_IN_TIER_ID]),
  };
}

/** Returns the next unpaid step of the ladder, a series of small withdrawals. The list is empty until the ladder opens. */
function currentStepIds({ profile, cashOut }: PlayerRecord): number[] {
  if (profile.loginDays < GameDef.GetCash_Need10.loginDay) return [];
  return stepIds()
    .filter(id => !cashOut.draws[id])
    .slice(0, 1);
}

function doubleOfferTierIds({ cashOut }: PlayerRecord): string[] {
  return Object.keys(cashOut.doubled).filter(id => cashOut.doubled[id] && !cashOut.draws[id]);
}

function incrementCounts(counts: Counts, ids: Id[]): void {
  for (const id of ids) counts[id]++;
}

/**
 * Counts a login day for each withdrawal that has its own day counter. Call this before `loginDays` increases, because
 * `currentStepIds` needs the old number.
 */
export function countDayForTiers(player: PlayerRecord): void {
  incrementCounts(player.cashOut.ladderDays, currentStepIds(player));
  incrementCounts(player.cashOut.doubleDays, doubleOfferTierIds(player));
}

export function countVideoForTiers(player: PlayerRecord): void {
  const { cashOut } = player;
  incrementCounts(cashOut.videos, [...tierIds().filter(id => !cashOut.draws[id]), ...currentStepIds(player)]);
  incrementCounts(cashOut.doubleVideos, doubleOfferTierIds(player));
}

export function tierCounters(call: Call) {
  const { cashOut } = call.player;
  const packet = packetState(cashOut);
  const doubled = doubleOfferTierIds(call.player);
  const drawn = Object.keys(cashOut.draws).filter(id => cashOut.draws[id]);
  return {
    ...Object.fromEntries(tierIds().map(id => [`NewCashOutVideoCount${id}`, cashOut.videos[id]])),
    ...Object.fromEntries(
      Object.entries(VIDEOS_NEEDED_BY_TIER).map(([id, n]) => [`NewCashOutVideoCountLimit${id}`, n]),
    ),
    CashOutNormalVideoCounts: pickCounts(cashOut.videos, stepIds()),
    CashOutNormalLoginDayCounts: cashOut.ladderDays,
    DoubleCashTimes: pickCounts(cashOut.doubled, doubled),
    DoubleCashLoginDayCounts: pickCounts(cashOut.doubleDays, doubled),
    DoubleCashVideoCounts: pickCounts(cashOut.doubleVideos, doubled),
    CashOutCountNew: pickCounts(cashOut.draws, drawn),
    SignInCount: cashOut.signIns,
    IsSigned: Number(todayOf(call).isSigned),
    LevelFailReward: packet.WorthyMoney,
    LevelFailRewardState: packet.WorthyDrawState,
  };
}
