import { Active } from '../../../resources/tables/sources/activities.ts';
import type { Actions, Call } from '../../action.ts';
import { cashPrizeOf, DAILY_PLAYERS } from '../shared/audience.ts';
import { dayOf, HOUR, timeOnDay } from '../shared/calendar.ts';
import { payOut } from '../shared/payouts.ts';
import { Refusal } from '../shared/Refusal.ts';
import { pickSimulatedPlayers, seededInteger } from '../shared/simulatedPlayers.ts';

/** The first day of period `FIRST_PERIOD_NUMBER`, in days since 1970. */
const FIRST_PERIOD_DAY = 18_484;
const FIRST_PERIOD_NUMBER = 10_001;
const PERIOD_DAYS = 7;
const SETTLING_BEFORE_END_MS = HOUR;
const RIVAL_COUNT = 60;

const periodAt = (time: number) =>
  FIRST_PERIOD_NUMBER + Math.floor((dayOf(time) - FIRST_PERIOD_DAY) / PERIOD_DAYS);
const startOf = (period: number) =>
  timeOnDay(FIRST_PERIOD_DAY + (period - FIRST_PERIOD_NUMBER) * PERIOD_DAYS);
const settlingTimeOf = (period: number) => startOf(period + 1) - SETTLING_BEFORE_END_MS;

/** Creates the counters of completed sets of blessings, called gods. `lastGods` is the number of the previous period. */
export function newBlessings(now: number) {
  return { period: periodAt(now), gods: 0, lastGods: 0, isLastDrawn: false };
}

/** Returns the player's counters of completed sets. Resets them first if a new period has begun. */
function currentBlessings({ player, now }: Call) {
  const { period, gods } = player.blessings;
  if (period !== periodAt(now)) {
    player.blessings = { ...newBlessings(now), lastGods: period === periodAt(now) - 1 ? gods : 0 };
  }
  return player.blessings;
}

/** Returns how many sets of blessings each simulated rival has completed, the best first. */
function rivalScores(period: number): number[] {
  const best = seededInteger(`blessings ${period}`, 24, 36);
  return Array.from({ length: RIVAL_COUNT }, (_, index) => Math.ceil(best / (1 + index / 2)));
}

/** Returns the player's place in the ranking. Rivals with the same number of completed sets rank higher. */
const placeOf = (gods: number, period: number) =>
  rivalScores(period).filter(score => score >= gods).length + 1;

const periodOfKey = (key = '') => Number(key.split('_').at(-1));

function rankingOf({ player: { profile }, params }: Call, period: number, gods: number) {
  const scores = rivalScores(period);
  const ranking = pickSimulatedPlayers(`collectors ${period}`, RIVAL_COUNT).map(
    ({ openid, name }, index) => ({
      openId: openid,
      show: name,
      dataValue: scores[index],
    }),
  );
  const own = { openId: params.openId!, show: profile.nickName, dataValue: gods };
  return gods > 0 ? ranking.toSpliced(placeOf(gods, period) - 1, 0, own) : ranking;
}

/** Returns the prize in yuan. */
function prizeFor(gods: number, period: number): number {
  return gods > 0 ? cashPrizeOf(Active.rows, placeOf(gods, period)) : 0;
}

export const blessingActions: Actions = {
  'vrkGetActiveData.action': call => {
    const { period, lastGods } = currentBlessings(call);
    const keyOf = (number: number) => `${call.params.gameId}_ActivityRank_${number}`;
    return {
      error: 0,
      activityData: {
        activeRankKey: keyOf(period),
        startDataTime: startOf(period),
        stopReportDataTime: settlingTimeOf(period),
        endDataTime: startOf(period + 1),
      },
      lastActiveKey: keyOf(period - 1),
      lastActiveReward: prizeFor(lastGods, period - 1),
      dau: DAILY_PLAYERS,
      isOldConfig: 0,
    };
  },

  'vrkGetActiveRank.action': call => {
    const { period, gods, lastGods } = currentBlessings(call);
    const asked = periodOfKey(call.params.activeKey);
    if (asked !== period && asked !== period - 1) return { error: Refusal.ConditionsNotMet };
    return { error: 0, list: JSON.stringify(rankingOf(call, asked, asked === period ? gods : lastGods)) };
  },

  'vrkActiveRankDraw.action': call => {
    const blessings = currentBlessings(call);
    const asked = periodOfKey(call.params.activeKey);
    if (asked === blessings.period) return { error: Refusal.Settling };
    const yuan = asked === blessings.period - 1 ? prizeFor(blessings.lastGods, asked) : 0;
    if (yuan === 0) return { error: Refusal.ConditionsNotMet };
    if (blessings.isLastDrawn) return { error: Refusal.PrizePaidBefore };
    return payOut(call, 'five-blessing rank', yuan, () => {
      blessings.isLastDrawn = true;
    });
  },

  'vrkSynthesis.action': call => {
    const blessings = currentBlessings(call);
    if (call.now >= settlingTimeOf(blessings.period))
      return { error: Refusal.Settling, CarNum: blessings.gods };
    return { error: 0, CarNum: ++blessings.gods };
  },
};
