import { MissionState } from '../../../def/MissionState.ts';

/** The name of the page that a task's card and button show in each state. */
export const PAGE_BY_TASK_STATE: Record<MissionState, string> = {
  [MissionState.canGet]: 'ready',
  [MissionState.noCompleted]: 'waiting',
  [MissionState.isGot]: 'taken',
};
