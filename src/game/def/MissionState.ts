/** Where a mission or task stands. Lists show the higher values first. */
export enum MissionState {
  isGot = 0,
  noCompleted = 1,
  canGet = 2,
}
