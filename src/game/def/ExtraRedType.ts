/** The features that have an extra packet: a red packet of their own. */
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
