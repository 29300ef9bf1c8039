/** Where a blessing comes from. The value less 1 is the row of its chances in the table. */
export enum ActiveFrom {
  /** A level bought below level 49. */
  BuyCar1048 = 1,
  BuyCar49 = 2,
  Sign = 3,
  SignVideo = 4,
  Shake = 5,
  ShakeVideo = 6,
  /** Any red packet that is credited. */
  RedPackRain = 7,
  /** The airdrop. */
  Pack = 8,
  PackVideo = 9,
  PhoneSign = 10,
  PhoneLottery = 11,
  OpenRedPack = 12,
  /** The video offered when the coins don't buy the next level. */
  BuyCarShortVideo = 13,
  FreeMoney = 14,
  /** Any rewarded video: it counts toward the thresholds and has no chances. */
  Video = 15,
  /** The task of playing other games. */
  TaskVideo = 16,
  TaskInvited = 17,
  spinTable = 18,
  /** The developer panel. */
  GM = 1000,
}
