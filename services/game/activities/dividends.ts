import { Red } from '../../../resources/tables/sources/money.ts';
import type { Actions } from '../../action.ts';
import { dayOf, OPENING_DAY } from '../shared/calendar.ts';
import { seeded, someOfCrowd } from '../shared/crowd.ts';

const OWNERS = 50;
const NEW_OWNERS = 2;
const OWNER_LEVEL = 50;

const unitCentsOn = (day: number) => seeded(`dividend ${day}`, 1100, 1400);

/** What one god has earned from the opening up to that day, in cents. */
function earnedBefore(day: number): number {
  let cents = 0;
  for (let earlier = OPENING_DAY; earlier < day; earlier++) cents += unitCentsOn(earlier);
  return cents;
}

export const dividendActions: Actions = {
  'redTowerRank.action': ({ now }) => {
    const day = dayOf(now);
    const { total_redCar, today_redCar } = Red.rows.at(-1)!;
    const fullShare = earnedBefore(day);
    const rankList = someOfCrowd('dividend owners', OWNERS).map(({ name, icon }, index) => {
      const num = Math.max(1, 4 - Math.floor(index / 3));
      // The lower the place, the later the gods were won.
      const cents = Math.round(num * fullShare * (1 - index / (OWNERS + 1)));
      return { name, icon, level: OWNER_LEVEL, num, income: cents / 100 };
    });
    const todayList = someOfCrowd(`new owners ${day}`, NEW_OWNERS).map(({ name, icon }) => ({
      name,
      icon,
      num: 1,
    }));
    return {
      error: 0,
      UnitIncome: unitCentsOn(day - 1) / 100,
      YesterdayIncome: (unitCentsOn(day - 1) * total_redCar) / 100,
      TotalIncome: (fullShare * total_redCar) / 100,
      TodayRedCar: NEW_OWNERS,
      TotalRedCar: total_redCar,
      TotalNoRedCar: today_redCar - NEW_OWNERS,
      todayList,
      rankList,
    };
  },
};
