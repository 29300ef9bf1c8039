import type { NewPlayerCashOutRow } from '../confvo/moneyRows.ts';

/** A step of the new player's ladder, and whether he has taken it. */
export class NewPlayerCashOutData {
  /** 0 open, 1 withdrawn. */
  state = 0;

  constructor(public config: NewPlayerCashOutRow) {}
}
