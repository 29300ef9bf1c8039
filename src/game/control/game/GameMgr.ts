import type { WithSavedRecord } from '../../model/datavo/SavedRecord.ts';
import { activityPeriod } from './blessings/ActivityPeriod.ts';
import { cashOutCounters } from './cashOut/CashOutCounters.ts';
import { cashOutLadder } from './cashOut/CashOutLadder.ts';
import { dividends } from './dividends/Dividends.ts';
import { activityPoints } from './missions/TaskActivity.ts';
import { quizHours } from './quiz/QuizHours.ts';
import { combine } from './shared/combine.ts';
import { bargaining } from './social/Bargaining.ts';
import { invitations } from './social/Invitations.ts';
import { accountBinding } from './state/AccountBinding.ts';
import { backend } from './state/backend.ts';
import { dayChange } from './state/DayChange.ts';
import { levels } from './state/Levels.ts';
import { RecordOwner } from './state/RecordOwner.ts';
import { redPackets } from './state/RedPackets.ts';
import { session } from './state/Session.ts';
import { switches } from './state/Switches.ts';

export { EnumLotteryHistoryType } from '../../def/EnumLotteryHistoryType.ts';
export { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
export { ExtraRedType } from '../../def/ExtraRedType.ts';
export { FiveBlessCarPartType } from '../../def/FiveBlessCarPartType.ts';
export { MathType } from '../../def/MathType.ts';
export { VideoParma } from '../../def/VideoParma.ts';

const create = () =>
  combine(
    RecordOwner.Inst,
    backend,
    session,
    dayChange,
    levels,
    redPackets,
    cashOutCounters,
    cashOutLadder,
    accountBinding,
    activityPeriod,
    invitations,
    bargaining,
    dividends,
    activityPoints,
    quizHours,
    switches,
  );

/**
 * Combines the save record, the backend's data about the player and more in one object, for scenes and windows. Managers import
 * the files in `state/` instead, to avoid circular imports.
 */
export class GameMgr {
  private static _inst: ReturnType<typeof create> | undefined;

  /** The save record in `GameMgr.Inst.data` is read-only. To change it, call a method of a manager. */
  static get Inst(): WithSavedRecord<ReturnType<typeof create>> {
    GameMgr._inst ??= create();
    return GameMgr._inst;
  }
}
