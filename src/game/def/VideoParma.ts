/** The feature for which the player has watched a video. The backend gets these numbers as `extId`. */
export enum VideoParma {
  Hoodle = 110,
  CashOutSign = 111,
  Visit = 201,
  Plunder = 202,
  /** The sect's salary and the companions' work. */
  Work = 203,
  Judge = 301,
  Cattle = 501,
  /** Another try of the turtle tower. */
  Turtle = 601,
  /** A replay or a doubled reward in the turtle tower. */
  TurtleOther = 602,
}
