import { MissionState } from '../../../def/MissionState.ts';
import type { DailyMissionRow } from '../../../model/confvo/missionRows.ts';

export class DailyMission {
  state = MissionState.noCompleted;
  /** The progress so far. */
  missionData = 0;
  /** Leads to where progress is made; absent when that is the lobby. */
  toGoFunc?: () => void;

  constructor(readonly config: DailyMissionRow) {}
}
