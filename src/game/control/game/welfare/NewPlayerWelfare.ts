import type { MissionState } from '../../../def/MissionState.ts';
import type { NewPlayerWelfareType } from '../../../def/NewPlayerWelfareType.ts';

/** The tasks of the first week, and the way to its withdrawal. */
export interface NewPlayerWelfare {
  dayInfos: NewPlayerWelfareDayInfo[];
  /** The progress at which the cash can be withdrawn. */
  totalAward: number;
  /** The awards claimed. The window adds to it at a claim. */
  progress: number;
}

export interface NewPlayerWelfareDayInfo {
  day: number;
  info: NewPlayerWelfareItem[];
  /** Only the last day is ever doubled. */
  isDoubleCondition: boolean;
}

export interface NewPlayerWelfareItem {
  type: NewPlayerWelfareType;
  /** Points of progress. */
  award: number;
  condition: number;
  doubleCondition: number;
  state: MissionState;
}
