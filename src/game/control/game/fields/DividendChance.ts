import { EventDef } from '../../../def/EventDef.ts';
import { record, store } from '../save/access.ts';

// From these percentages on the steps shrink, so that the chance never reaches 100.
const SLOW = 97;
const SLOWER = 99.7;
const TOP = 99.9;

/** In percent, as every screen tells it. */
export function dividendPercent(): number {
  return Math.min(Number(record().redCarPb.toFixed(2)), TOP);
}

/** The chance of a dividend, which every new day and every level raises. */
export class DividendChance {
  addRedCarPbBySign(): void {
    const data = record();
    if (data.redCarPb >= TOP) return;
    if (data.redCarPb >= SLOWER) data.redCarPb += 0.01;
    else if (data.redCarPb >= SLOW) data.redCarPb += 0.1;
    else data.redCarPb += 0.9905 ** Math.max(0, data.signCount - 1);
    store(EventDef.GAME_UPDATEREDCARPB);
  }

  addRedCarPbByLevelUp(): void {
    const data = record();
    if (data.redCarPb >= SLOWER) return;
    if (data.redCarPb >= SLOW) {
      data.redCarPb += 0.1;
      store();
      return;
    }
    if (data.level > 1) data.redCarPb += 1.01 ** (data.level - 2);
    store(EventDef.GAME_UPDATEREDCARPB);
  }
}
