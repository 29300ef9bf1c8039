/** The occasions for a full-screen ad (interstitial). The server's settings contain these numbers. */
export enum OpenInterstitialType {
  lobby = 1,
  /** A window offers a reward. */
  reward = 2,
  /** A reward has been credited. */
  sure = 3,
  rain = 4,
}
