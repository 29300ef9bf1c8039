import { combine } from './shared/combine.ts';
import { AccountBinding } from './state/AccountBinding.ts';
import { ActivityPeriod } from './state/ActivityPeriod.ts';
import { Bargaining } from './state/Bargaining.ts';
import { CashOutCounters } from './state/CashOutCounters.ts';
import { CashOutLadder } from './state/CashOutLadder.ts';
import { DayChange } from './state/DayChange.ts';
import { Dividends } from './state/Dividends.ts';
import { Invitations } from './state/Invitations.ts';
import { Levels } from './state/Levels.ts';
import { QuizHours } from './state/QuizHours.ts';
import { RecordOwner } from './state/RecordOwner.ts';
import { RedPackets } from './state/RedPackets.ts';
import { Session } from './state/Session.ts';
import { Switches } from './state/Switches.ts';
import { TaskActivity } from './state/TaskActivity.ts';

export { EnumLotteryHistoryType } from '../../def/EnumLotteryHistoryType.ts';
export { EnumRedBagChangeType } from '../../def/EnumRedBagChangeType.ts';
export { ExtraRedType } from '../../def/ExtraRedType.ts';
export { FiveBlessCarPartType } from '../../def/FiveBlessCarPartType.ts';
export { MathType } from '../../def/MathType.ts';
export { VideoParma } from '../../def/VideoParma.ts';

const create = () =>
  combine(
    RecordOwner.Inst,
    new Session(),
    new DayChange(),
    new Levels(),
    new RedPackets(),
    new CashOutCounters(),
    new CashOutLadder(),
    new AccountBinding(),
    new ActivityPeriod(),
    new Invitations(),
    new Bargaining(),
    new Dividends(),
    new TaskActivity(),
    new QuizHours(),
    new Switches(),
  );

/** Owns the save record and what the backend has told of the player. Each subject is one class in `state/`. */
export class GameMgr {
  private static _inst: ReturnType<typeof create> | undefined;

  static get Inst(): ReturnType<typeof create> {
    GameMgr._inst ??= create();
    return GameMgr._inst;
  }
}
