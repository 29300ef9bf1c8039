/** What the player gets for shaking the phone. The values are indexes into `shake_reward` in the level table. */
export enum EShakeRewardType {
  /** No reward, but an interstitial ad. */
  InsertScreen = 0,
  Coin = 1,
  RedBag = 2,
}
