/** The features with an extra packet, which is their own red packet and pays to the wallet. */
export enum ExtraRedType {
  /** Pinball. */
  Tanqiu = 0,
  /** The jackpot among all players. */
  Wanyuan = 1,
  /** The idiom quiz. */
  Meihouwang = 2,
  /** The sect. */
  Zongmen = 3,
  Cattle = 4,
  /** The turtle tower. */
  Diewugui = 5,
  levelUp = 999,
}
