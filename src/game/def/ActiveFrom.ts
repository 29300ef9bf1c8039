/** Where a part of a blessing comes from. The value minus 1 is the row's index in the table `ActiveRate`. */
export enum ActiveFrom {
  /** A bought level below 49. */
  BuyCar1048 = 1,
  BuyCar49 = 2,
  Sign = 3,
  SignVideo = 4,
  Shake = 5,
  ShakeVideo = 6,
  /** Any credited red packet, not only one from the red-packet rain. */
  RedPackRain = 7,
  /** The airdrop. */
  Pack = 8,
  PackVideo = 9,
  PhoneSign = 10,
  PhoneLottery = 11,
  OpenRedPack = 12,
  /** The video that is offered if the player has too few coins for the next level. */
  BuyCarShortVideo = 13,
  FreeMoney = 14,
  /** Any rewarded video. The player gets a part of a blessing after a certain number of videos, not by chance. */
  Video = 15,
  /** The daily task of trying games that are advertised in videos. */
  TaskVideo = 16,
  TaskInvited = 17,
  spinTable = 18,
  /** The panel for developers. */
  GM = 1000,
}
