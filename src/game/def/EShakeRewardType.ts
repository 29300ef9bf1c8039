/** What a shake brings. The values are positions in a level's `shake_reward`. */
export enum EShakeRewardType {
  InsertScreen = 0,
  Coin = 1,
  RedBag = 2,
}
