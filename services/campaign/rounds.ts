/*
 * Calculates the jackpot's rounds, entrants and winners from a time or a round number, without
 * storing anything. The times come from `roundAt`, and the seeds for entrants and winners contain
 * the round's number. Prizes for ranked places come from the award table, and the others from
 * `luckyPrize`.
 */
import { AllServerAward } from '../../resources/tables/sources/activities.ts';
import { dayOf, MINUTE, OPENING_DAY, timeOnDay } from '../game/shared/calendar.ts';
import { pickSimulatedPlayers, seededInteger } from '../game/shared/simulatedPlayers.ts';

const DRAW_HOUR = 20;
const TICKETS_CLOSE_BEFORE_DRAW_MS = 5 * MINUTE;
const LUCKY_WINNER_COUNT = 13;
const LUCKY_PRIZES_YUAN = [0.3, 0.5, 1, 2];

/** Returns the jackpot round at that time. Before the first round, returns the first round. */
export function roundAt(time: number) {
  const day = dayOf(time);
  // At 19:55 on June 11, the round from June 10 still runs; at 20:00 the next one begins.
  // `Math.max` turns earlier times into round 1.
  const startDay = Math.max(time < timeOnDay(day, DRAW_HOUR) ? day - 1 : day, OPENING_DAY);
  const endTime = timeOnDay(startDay + 1, DRAW_HOUR);
  return {
    number: startDay - OPENING_DAY + 1,
    startTime: timeOnDay(startDay, DRAW_HOUR),
    closingTime: endTime - TICKETS_CLOSE_BEFORE_DRAW_MS,
    endTime,
  };
}

export const prizePool = () => AllServerAward.rows.reduce((pool, row) => pool + row.award, 0);

/** Returns how many players take part in the round so far. The number is simulated, and grows during the round. */
export function entrantCountAt(time: number): number {
  const { number, startTime, endTime } = roundAt(time);
  // Before the first round the share would be negative, and its square root NaN.
  const share = Math.max(0, (time - startTime) / (endTime - startTime));
  // The root makes the number grow fastest at first: after a quarter of the round, half of the
  // entrants are there.
  return Math.ceil(seededInteger(`entrants ${number}`, 5200, 6800) * Math.sqrt(share));
}

export const luckyPrize = (seed: string) =>
  LUCKY_PRIZES_YUAN[seededInteger(seed, 0, LUCKY_PRIZES_YUAN.length - 1)];

export function winnersOf(round: number) {
  const places = AllServerAward.rows;
  // Round 1 asks for the winners of round 0, so both lists are then empty.
  const people =
    round < 1 ? [] : pickSimulatedPlayers(`winners ${round}`, places.length + LUCKY_WINNER_COUNT);
  // The first people get the table's awards in row order. The 13 after them have no row and get a
  // lucky prize.
  const winners = people.map(({ name, icon, mobile }, index) => ({
    name,
    icon,
    mobile,
    rewardValue: places[index]?.award ?? luckyPrize(`${round} ${name}`),
  }));
  return {
    rankList: winners.slice(0, places.length),
    luckyRankList: winners.slice(places.length).sort((a, b) => b.rewardValue - a.rewardValue),
  };
}
