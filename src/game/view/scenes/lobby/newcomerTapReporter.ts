import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';

/** Returns a function to call at each tap on a control. It reports a new player's nth tap if `reports` has the key n. */
export function newcomerTapReporter(reports: Record<number, number>): () => void {
  let taps = 0;
  return () => {
    const report = GameMgr.Inst.isNewUser && reports[++taps];
    if (report) qj_common.tovik.reportEvent(report);
  };
}
