/** The occasions for an interstitial ad. The switchboard sets how often an ad appears on each occasion, by these numbers. */
export enum OpenInterstitialType {
  lobby = 1,
  /** A window offers a reward. */
  reward = 2,
  /** A reward has been credited. */
  sure = 3,
  rain = 4,
}
