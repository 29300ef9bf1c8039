import { MissionState } from '../../../def/MissionState.ts';

/** So are the pages called by which a task's card and its button show where it stands. */
export const PAGE_BY_TASK_STATE: Record<MissionState, string> = {
  [MissionState.canGet]: 'ready',
  [MissionState.noCompleted]: 'waiting',
  [MissionState.isGot]: 'taken',
};
