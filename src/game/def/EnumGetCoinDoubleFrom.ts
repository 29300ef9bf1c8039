/** Where the coins of a double offer come from. */
export enum EnumGetCoinDoubleFrom {
  shake = 1,
  /** The bowl. */
  timeCoin = 2,
  judgeReward = 3,
  work = 4,
  turtle = 5,
}
