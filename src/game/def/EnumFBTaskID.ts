/** The daily tasks of the "five blessings", an activity in which players collect parts of gods. */
export enum EnumFBTaskID {
  /** Take the rewards of the other three tasks. */
  all = 1,
  playOtherGame = 2,
  invite = 3,
  video = 4,
}
