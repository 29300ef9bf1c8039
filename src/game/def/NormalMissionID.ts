/** The daily tasks that bring activity points. Analytics reports contain these numbers. */
export enum NormalMissionID {
  Sign = 1,
  RandomRed = 2,
  DailyShare = 3,
  DailyVideo = 4,
  DailyGetRed = 5,
  DailyLevelUp = 6,
  DailyAirDrop = 7,
}
