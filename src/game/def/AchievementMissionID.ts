/** The ids of the rows in the table `AchievementMission`. Each names what the achievement counts. */
export enum AchievementMissionID {
  Hoodle = 1,
  Sect = 2,
  Judge = 3,
  SpinTable = 4,
  video = 5,
  AllServerAward = 6,
}
