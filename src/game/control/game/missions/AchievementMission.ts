import { MissionState } from '../../../def/MissionState.ts';
import type { AchievementMissionRow } from '../../../model/confvo/missionRows.ts';

/** An achievement and the player's progress. Its state is never `isGot`, because each claim sets a higher target. */
export class AchievementMission {
  state = MissionState.noCompleted;
  /** How far the player has come toward the target. */
  missionData = 0;
  /** Opens the scene or window in which the player can make progress. */
  toGoFunc?: () => void;
  /** The current target. `des` is the description that contains it. */
  condition = 0;
  des = '';

  constructor(readonly config: AchievementMissionRow) {}
}
