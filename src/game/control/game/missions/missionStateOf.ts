import { MissionState } from '../../../def/MissionState.ts';

/** Returns whether a reward was taken, can be taken, or isn't reached yet. Used for all kinds of missions and tasks. */
export function missionStateOf(count: number, target: number, isTaken = false): MissionState {
  if (isTaken) return MissionState.isGot;
  return count >= target ? MissionState.canGet : MissionState.noCompleted;
}
