import { EventDef } from '../../../def/EventDef.ts';
import { record, store } from '../save/access.ts';

// The player's chance of a dividend god grows in smaller steps from these percentages on. It never reaches 100 percent.
const SMALL_STEPS_FROM_PERCENT = 97;
const SMALLEST_STEPS_FROM_PERCENT = 99.7;
const MAX_PERCENT = 99.9;

/** Returns the player's chance of a dividend god in percent, rounded for the screens. */
export function dividendPercent(): number {
  return Math.min(Number(record().redCarPb.toFixed(2)), MAX_PERCENT);
}

/** Raises the player's chance of a dividend god, on each new day and with each new level. */
export class DividendChance {
  addRedCarPbBySign(): void {
    const data = record();
    if (data.redCarPb >= MAX_PERCENT) return;
    if (data.redCarPb >= SMALLEST_STEPS_FROM_PERCENT) data.redCarPb += 0.01;
    else if (data.redCarPb >= SMALL_STEPS_FROM_PERCENT) data.redCarPb += 0.1;
    else data.redCarPb += 0.9905 ** Math.max(0, data.signCount - 1);
    store(EventDef.GAME_UPDATEREDCARPB);
  }

  addRedCarPbByLevelUp(): void {
    const data = record();
    if (data.redCarPb >= SMALLEST_STEPS_FROM_PERCENT) return;
    if (data.redCarPb >= SMALL_STEPS_FROM_PERCENT) {
      data.redCarPb += 0.1;
      store();
      return;
    }
    if (data.level > 1) data.redCarPb += 1.01 ** (data.level - 2);
    store(EventDef.GAME_UPDATEREDCARPB);
  }
}
