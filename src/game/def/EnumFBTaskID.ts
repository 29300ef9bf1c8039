/** The daily tasks of the five blessings. */
export enum EnumFBTaskID {
  /** Claiming the other three. */
  all = 1,
  playOtherGame = 2,
  invite = 3,
  video = 4,
}
