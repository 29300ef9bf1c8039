interface MissionRow {
  id: number;
  des: string;
  award: number;
  /** 0: the reward is `award` coins. Other values: the reward is a red packet. */
  awardType: number;
  /** The name of a picture in the UI package "game". */
  icon: string;
  order: number;
}

export interface DailyMissionRow extends MissionRow {
  condition: number;
}

/**
 * An achievement, which can be reached several times. Its target replaces the first "x" in `des`, and grows by `addCondition`
 * each time.
 */
export interface AchievementMissionRow extends MissionRow {
  baseCondition: number;
  addCondition: number;
}

/** The tasks for one day of a new player's first week. */
export interface NewPlayerWelfareRow {
  id: number;
  /**
   * The day's tasks. `id` says what the player must reach: 1 a level, 2 a number of videos, 3 a number of daily missions, 4 an
   * amount from red packets. `award` is in points: 100 points bring cash.
   */
  welfare: { id: number; award: number; condition: number }[];
}

export interface SignRow {
  /** The day, from 1 to 7. */
  id: number;
  /** 1: coins. 2: a red packet. */
  type: number;
  num: number;
}

/** Extra coins for a sign-in, if the player's level is from `minLv` to `maxLv`. Only on days that pay coins. */
export interface SignExtraRow {
  minLv: number;
  maxLv: number;
  extra: number;
}
