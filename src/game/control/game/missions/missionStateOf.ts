import { MissionState } from '../../../def/MissionState.ts';

export function missionStateOf(count: number, target: number, isTaken = false): MissionState {
  if (isTaken) return MissionState.isGot;
  return count >= target ? MissionState.canGet : MissionState.noCompleted;
}
