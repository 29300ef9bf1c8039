/** What the player has to reach in a task of the first week. */
export enum NewPlayerWelfareType {
  level = 1,
  video = 2,
  /** A number of completed daily missions. */
  daily = 3,
  /** An amount of earned money in yuan, whether it was withdrawn or not. */
  redBag = 4,
}
