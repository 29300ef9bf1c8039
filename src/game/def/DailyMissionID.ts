/** The ids of the rows in the table `DailyMission`. Each names what the mission counts. */
export enum DailyMissionID {
  Hoodle = 1,
  Sect = 2,
  RedBag = 3,
  Judge = 4,
  SpinTable = 5,
  Shake = 6,
  Crane = 7,
  AirDrop = 8,
  Share = 9,
  FreeMoney = 10,
  AllServerAward = 11,
}
