import type { NewPlayerCashOutRow } from '../confvo/moneyRows.ts';

/** A step of the ladder (small withdrawals for newer players), and whether the player has withdrawn it. */
export class NewPlayerCashOutData {
  /** 0: not withdrawn yet. 1: withdrawn. */
  state = 0;

  constructor(public config: NewPlayerCashOutRow) {}
}
