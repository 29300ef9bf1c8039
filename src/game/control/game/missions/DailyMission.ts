import { MissionState } from '../../../def/MissionState.ts';
import type { DailyMissionRow } from '../../../model/confvo/missionRows.ts';

export class DailyMission {
  state = MissionState.noCompleted;
  /** How far the player has come toward the target. */
  missionData = 0;
  /** Opens the scene or window in which the player can make progress. Undefined if that is the lobby. */
  toGoFunc?: () => void;

  constructor(readonly config: DailyMissionRow) {}
}
