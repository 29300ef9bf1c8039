import { Red } from '../../../resources/tables/sources/money.ts';
import type { Actions } from '../../action.ts';
import { dayOf, OPENING_DAY } from '../shared/calendar.ts';
import { pickSimulatedPlayers, seededInteger } from '../shared/simulatedPlayers.ts';

const OWNER_COUNT = 50;
const NEW_OWNERS_PER_DAY = 2;
const SIMULATED_OWNER_LEVEL = 50;

const centsPerGodOn = (day: number) => seededInteger(`dividend ${day}`, 1100, 1400);

/** Returns how many cents one dividend god has earned for its owner, from the game's opening until the start of `day`. */
function totalCentsPerGodBefore(day: number): number {
  let cents = 0;
  for (let earlier = OPENING_DAY; earlier < day; earlier++) cents += centsPerGodOn(earlier);
  return cents;
}

export const dividendActions: Actions = {
  'redTowerRank.action': ({ now }) => {
    const day = dayOf(now);
    const { total_redCar, today_redCar } = Red.rows.at(-1)!;
    const fullShare = totalCentsPerGodBefore(day);
    const rankList = pickSimulatedPlayers('dividend owners', OWNER_COUNT).map(({ name, icon }, index) => {
      const num = Math.max(1, 4 - Math.floor(index / 3));
      // Players further down the list got their gods later, so they have earned less.
      const cents = Math.round(num * fullShare * (1 - index / (OWNER_COUNT + 1)));
      return { name, icon, level: SIMULATED_OWNER_LEVEL, num, income: cents / 100 };
    });
    const todayList = pickSimulatedPlayers(`new owners ${day}`, NEW_OWNERS_PER_DAY).map(({ name, icon }) => ({
      name,
      icon,
      num: 1,
    }));
    return {
      error: 0,
      UnitIncome: centsPerGodOn(day - 1) / 100,
      YesterdayIncome: (centsPerGodOn(day - 1) * total_redCar) / 100,
      TotalIncome: (fullShare * total_redCar) / 100,
      TodayRedCar: NEW_OWNERS_PER_DAY,
      TotalRedCar: total_redCar,
      TotalNoRedCar: today_redCar - NEW_OWNERS_PER_DAY,
      todayList,
      rankList,
    };
  },
};
