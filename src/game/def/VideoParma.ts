/** The feature for which the player has watched a video. The backend gets these numbers as `extId`. */
export enum VideoParma {
  Hoodle = 110,
  CashOutSign = 111,
  Visit = 201,
  Plunder = 202,
  /** Used for the companions' work, and also for the daily salary that the player gets from the sect. */
  Work = 203,
  Judge = 301,
  Cattle = 501,
  /** The video pays for another game of the turtle tower. */
  Turtle = 601,
  /** The video lets the player repeat a floor of the turtle tower, or doubles a reward. */
  TurtleOther = 602,
}
