import { GameDataMgr } from '../GameDataMgr.ts';
import { record } from '../save/access.ts';

/** Takes off the balance what the backend has paid from it. */
export function deductPayout(yuan: number): void {
  // The debit has the first week's tasks judged by the sum of both, which must not dip meanwhile.
  record().currency.RedBaged += yuan;
  GameDataMgr.Inst.ReduceRedBag(yuan);
}
