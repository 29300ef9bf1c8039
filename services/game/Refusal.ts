/** The values of `error` with which the game's backend and the campaign say no. */
export enum Refusal {
  NotMet = 1,
  BadSignature = 5,
  NoSuchPlayer = 27,
  NotNew = 32,
  HasMaster = 33,
  OwnDisciple = 34,
  BoundBefore = 40,
  NotBound = 43,
  DrawnBefore = 44,
  TooFewPoints = 101,
  VideoCap = 102,
  TooLittleMoney = 2000,
  TooEarly = 2006,
  Settling = 2010,
  TooFewVideos = 2101,
  NotStarted = 4008,
}
