import { MissionState } from '../../../def/MissionState.ts';
import type { AchievementMissionRow } from '../../../model/confvo/missionRows.ts';

/** Never `isGot`: a claim raises its target instead. */
export class AchievementMission {
  state = MissionState.noCompleted;
  /** The progress so far. */
  missionData = 0;
  /** Leads to where progress is made. */
  toGoFunc?: () => void;
  /** The current target, and the text that names it. */
  condition = 0;
  des = '';

  constructor(readonly config: AchievementMissionRow) {}
}
