import { CashOut, NewPlayerCashOut } from '../../../resources/tables/sources/money.ts';
import { GameDef } from '../../../src/game/def/GameDef.ts';
import type { Call } from '../../action.ts';
import type { PlayerRecord } from '../../playerRecord.ts';
import { packetState } from '../shared/payouts.ts';
import { todayOf } from '../shared/today.ts';

type Id = number | string;
type Counts = Record<Id, number>;

/** The tiers whose videos are the backend's to ask. The game knows those of the others. */
export const VIDEOS_NEEDED_BY_TIER = { 3: 50, 8: 120, 9: 250 };
/** On offer until it is paid itself, whatever else was. */
export const SIGN_IN_TIER_ID = 18;

const tierIds = () => [...new Set(CashOut.rows.map(row => row.sendToServer))];
const stepIds = () => NewPlayerCashOut.rows.map(row => row.serverID);
const zeros = (ids: Id[]): Counts => Object.fromEntries(ids.map(id => [id, 0]));
const pickCounts = (counts: Counts, ids: Id[]): Counts => Object.fromEntries(ids.map(id => [id, counts[id]]));

/** The counters by which withdrawals are judged. The maps go by the server id of a tier or a ladder step. */
export function newCashOut() {
  const ids = [...tierIds(), ...stepIds()];
  return {
    /** The lobby's red packet, which videos outside any feature fill. */
    packetCents: 0,
    signIns: 0,
    videos: zeros(ids),
    ladderDays: zeros(stepIds()),
    /** 1 where the double amount is on offer. */
    doubled: zeros(ids),
    doubleDays: zeros(ids),
    doubleVideos: zeros(ids),
    /** What the cash-out center pays a player at most. */
    limits: { timesADay: 3, yuanADay: 30, yuanInAll: 100 },
    draws: zeros([...ids, SIGN_IN_TIER_ID]),
  };
}

/** The ladder opens with its tier and is climbed step by step. */
function currentStepIds({ profile, cashOut }: PlayerRecord): number[] {
  if (profile.loginDays < GameDef.GetCash_Need10.loginDay) return [];
  return stepIds()
    .filter(id => !cashOut.draws[id])
    .slice(0, 1);
}

function doubledTierIds({ cashOut }: PlayerRecord): string[] {
  return Object.keys(cashOut.doubled).filter(id => cashOut.doubled[id] && !cashOut.draws[id]);
}

function incrementCounts(counts: Counts, ids: Id[]): void {
  for (const id of ids) counts[id]++;
}

/** Before the day is added to the profile: the day that opens the ladder is not yet a further one. */
export function countDayForTiers(player: PlayerRecord): void {
  incrementCounts(player.cashOut.ladderDays, currentStepIds(player));
  incrementCounts(player.cashOut.doubleDays, doubledTierIds(player));
}

export function countVideoForTiers(player: PlayerRecord): void {
  const { cashOut } = player;
  incrementCounts(cashOut.videos, [...tierIds().filter(id => !cashOut.draws[id]), ...currentStepIds(player)]);
  incrementCounts(cashOut.doubleVideos, doubledTierIds(player));
}

export function tierCounters(call: Call) {
  const { cashOut } = call.player;
  const packet = packetState(cashOut);
  const doubled = doubledTierIds(call.player);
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
