/**
 * The actions that can bring a collectible part in the activity "five blessings". The value minus 1 is the index of the
 * action's row in the table `ActiveRate`.
 */
export enum ActiveFrom {
  /** The player has bought a level. */
  BuyCar1048 = 1,
  /** The player has tried to rise above the top level, which always fails. */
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
  /** Any rewarded video, whatever its reward was. */
  Video = 15,
  /** The daily task of trying games that are advertised in videos. */
  TaskVideo = 16,
  TaskInvited = 17,
  spinTable = 18,
  /** The panel for developers. */
  GM = 1000,
}
