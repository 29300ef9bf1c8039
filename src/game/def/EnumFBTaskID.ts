/** The daily tasks of the activity "five blessings". */
export enum EnumFBTaskID {
  /** Take the rewards of the other three tasks. */
  all = 1,
  playOtherGame = 2,
  invite = 3,
  video = 4,
}
