/** Where a mission or a task of the first week stands. Lists show the higher values first. */
export enum MissionState {
  isGot = 0,
  noCompleted = 1,
  canGet = 2,
}
