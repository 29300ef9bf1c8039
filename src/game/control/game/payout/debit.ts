import { GameDataMgr } from '../GameDataMgr.ts';
import { record } from '../save/access.ts';

/** Subtracts a payout from the balance, after the backend has made the payment. */
export function deductPayout(yuan: number): void {
  // Update the payouts first, because `ReduceRedBag` updates tasks that depend on them.
  record().currency.RedBaged += yuan;
  GameDataMgr.Inst.ReduceRedBag(yuan);
}
