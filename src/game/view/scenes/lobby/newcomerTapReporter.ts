import { qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';

/** Counts a new player's taps on one control in this run, and reports those that are listed by their number. */
export function newcomerTapReporter(reports: Record<number, number>): () => void {
  let taps = 0;
  return () => {
    const report = GameMgr.Inst.isNewUser && reports[++taps];
    if (report) qj_common.tovik.reportEvent(report);
  };
}
