/** Tells the backend which feature a finished video was watched for. */
export enum VideoParma {
  Hoodle = 110,
  CashOutSign = 111,
  Visit = 201,
  Plunder = 202,
  /** The sect's salary and the companions' work. */
  Work = 203,
  Judge = 301,
  Cattle = 501,
  /** More tries. */
  Turtle = 601,
  /** A replay or a doubled reward. */
  TurtleOther = 602,
}
