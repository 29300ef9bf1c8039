/** The occasions of an interstitial, as the switchboard's rates name them. */
export enum OpenInterstitialType {
  lobby = 1,
  /** A reward is on offer. */
  reward = 2,
  /** A reward has been credited. */
  sure = 3,
  rain = 4,
}
