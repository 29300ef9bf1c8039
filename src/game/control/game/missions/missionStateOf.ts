import { MissionState } from '../../../def/MissionState.ts';

/** Taken, ready, or not yet: of a mission, a daily task, a task of the first week and a box of points alike. */
export function missionStateOf(count: number, target: number, isTaken = false): MissionState {
  if (isTaken) return MissionState.isGot;
  return count >= target ? MissionState.canGet : MissionState.noCompleted;
}
