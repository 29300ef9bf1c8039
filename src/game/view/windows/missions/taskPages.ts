import { MissionState } from '../../../def/MissionState.ts';

/** The look of a task's card and button in each state. */
export const PAGE_BY_TASK_STATE = {
  [MissionState.canGet]: 'ready',
  [MissionState.noCompleted]: 'waiting',
  [MissionState.isGot]: 'taken',
} as const satisfies Record<MissionState, string>;
