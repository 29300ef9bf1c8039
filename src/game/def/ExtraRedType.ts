/** The features that fill an extra red packet of their own. */
export enum ExtraRedType {
  /** Pinball. */
  Tanqiu = 0,
  /** The all-server jackpot. */
  Wanyuan = 1,
  /** The idiom quiz. */
  Meihouwang = 2,
  /** The sect. */
  Zongmen = 3,
  Cattle = 4,
  /** Turtle stacking. */
  Diewugui = 5,
  levelUp = 999,
}
