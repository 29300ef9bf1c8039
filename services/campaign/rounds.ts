import { AllServerAward } from '../../resources/tables/sources/activities.ts';
import { dayOf, MINUTE, OPENING_DAY, timeOf } from '../game/shared/calendar.ts';
import { seeded, someOfCrowd } from '../game/shared/crowd.ts';

const DRAW_HOUR = 20;
const TICKETS_CLOSE_MS = 5 * MINUTE;
const LUCKY_WINNERS = 13;
const LUCKY_YUAN = [0.3, 0.5, 1, 2];

/** The jackpot is drawn every evening. Before the first round has begun, this is the first. */
export function roundAt(time: number) {
  const day = dayOf(time);
  const startDay = Math.max(time < timeOf(day, DRAW_HOUR) ? day - 1 : day, OPENING_DAY);
  const endTime = timeOf(startDay + 1, DRAW_HOUR);
  return {
    number: startDay - OPENING_DAY + 1,
    startTime: timeOf(startDay, DRAW_HOUR),
    closingTime: endTime - TICKETS_CLOSE_MS,
    endTime,
  };
}

export const prizePool = () => AllServerAward.rows.reduce((pool, row) => pool + row.award, 0);

/** The crowd comes in as the round goes on. */
export function entrantsAt(time: number): number {
  const { number, startTime, endTime } = roundAt(time);
  const share = Math.max(0, (time - startTime) / (endTime - startTime));
  return Math.ceil(seeded(`entrants ${number}`, 5200, 6800) * Math.sqrt(share));
}

export const luckyPrize = (seed: string) => LUCKY_YUAN[seeded(seed, 0, LUCKY_YUAN.length - 1)];

export function winnersOf(round: number) {
  const places = AllServerAward.rows;
  const people = round < 1 ? [] : someOfCrowd(`winners ${round}`, places.length + LUCKY_WINNERS);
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
