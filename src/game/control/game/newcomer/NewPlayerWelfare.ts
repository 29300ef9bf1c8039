import type { MissionState } from '../../../def/MissionState.ts';
import type { NewPlayerWelfareType } from '../../../def/NewPlayerWelfareType.ts';

/** The tasks of a new player's first week, and the points toward the withdrawal at its end. */
export interface NewPlayerWelfare {
  dayInfos: NewPlayerWelfareDayInfo[];
  /** How many points the player needs for the withdrawal. */
  totalAward: number;
  /** How many points the player has claimed. The window increases this with each claim. */
  progress: number;
}

export interface NewPlayerWelfareDayInfo {
  day: number;
  info: NewPlayerWelfareItem[];
  /** True on the last day while a task of an earlier day isn't completed. The last day's targets are then `doubleCondition`. */
  isDoubleCondition: boolean;
}

export interface NewPlayerWelfareItem {
  type: NewPlayerWelfareType;
  /** How many points the task brings. */
  award: number;
  condition: number;
  doubleCondition: number;
  state: MissionState;
}
