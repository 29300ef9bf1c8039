/** The state of a mission or task. Lists are sorted by this value, the highest first. */
export enum MissionState {
  isGot = 0,
  noCompleted = 1,
  canGet = 2,
}
