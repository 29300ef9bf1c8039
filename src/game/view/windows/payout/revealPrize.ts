import { ViewMgr } from '../../../control/ViewMgr.ts';
import type { Range } from '../../../model/confvo/cells.ts';
import WinCashlottery, { type RevealTable } from './WinCashlottery.ts';

/**
 * Lets the player find the prize in one of five packets, then withdraws it. The other packets show random amounts, from `range`
 * if it is set.
 */
export function revealPrize(yuan: number, withdraw: () => void, range?: Range): void {
  const redConfig: RevealTable = range
    ? [yuan, range, range, range, range]
    : [yuan, [0.1, 0.2], [0.1, 0.5], [0.5, 5], [1, 10]];
  ViewMgr.Inst.showWindow(WinCashlottery, { isDouble: false, config: null, redConfig, callBack: withdraw });
}
