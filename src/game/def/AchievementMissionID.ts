/** What a row of the table `AchievementMission` counts, by its id. */
export enum AchievementMissionID {
  Hoodle = 1,
  Sect = 2,
  Judge = 3,
  SpinTable = 4,
  video = 5,
  AllServerAward = 6,
}
