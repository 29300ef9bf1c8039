import { GameDataMgr } from '../GameDataMgr.ts';
import { record } from '../save/access.ts';

/** Subtracts a payout from the balance, after the backend has made the payment. */
export function deductPayout(yuan: number): void {
  // Update the payouts first. `ReduceRedBag` also updates the first week's tasks, which need the sum of balance and payouts.
  record().currency.RedBaged += yuan;
  GameDataMgr.Inst.ReduceRedBag(yuan);
}
