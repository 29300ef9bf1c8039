/** Where the coins come from that the player can double by watching a video. */
export enum EnumGetCoinDoubleFrom {
  shake = 1,
  /** The bowl in the lobby. */
  timeCoin = 2,
  judgeReward = 3,
  work = 4,
  turtle = 5,
}
