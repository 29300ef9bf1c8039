/** The daily tasks that earn activity points, as their claims are reported. */
export enum NormalMissionID {
  Sign = 1,
  RandomRed = 2,
  DailyShare = 3,
  DailyVideo = 4,
  DailyGetRed = 5,
  DailyLevelUp = 6,
  DailyAirDrop = 7,
}
