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

/** Creates the player's counters. A god is a completed set of blessings. */
export function newBlessings(now: number) {
  return {
    period: periodAt(now),
    gods: 0,
    /** The number of gods in the previous period. */
    lastGods: 0,
    /** The unpaid prizes of all periods before the previous one, in yuan. */
    earlierPrizes: 0,
    isLastDrawn: false,
  };
}

type Blessings = ReturnType<typeof newBlessings>;

/** Returns the player's counters of completed sets. If a new period has begun, updates them first. */
function currentBlessings({ player, now }: Call): Blessings {
  // If the clock was set back, start again.
  if (player.blessings.period > periodAt(now)) player.blessings = newBlessings(now);
  while (player.blessings.period < periodAt(now)) {
    const { period, gods, isLastDrawn } = player.blessings;
    const earlierPrizes = isLastDrawn ? 0 : offeredPrize(player.blessings);
    player.blessings = { period: period + 1, gods: 0, lastGods: gods, earlierPrizes, isLastDrawn: false };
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

/** Returns the prize for the previous period and all earlier prizes that weren't paid, in yuan. */
const offeredPrize = ({ period, lastGods, earlierPrizes }: Blessings) =>
  earlierPrizes + prizeFor(lastGods, period - 1);

export const blessingActions: Actions = {
  'vrkGetActiveData.action': call => {
    const blessings = currentBlessings(call);
    const { period } = blessings;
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
      lastActiveReward: offeredPrize(blessings),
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
    const yuan = asked === blessings.period - 1 ? offeredPrize(blessings) : 0;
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
