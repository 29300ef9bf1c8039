interface MissionRow {
  id: number;
  des: string;
  award: number;
  /** 0: `award` coins, else a red packet. */
  awardType: number;
  /** An item of the UI package "game". */
  icon: string;
  order: number;
}

export interface DailyMissionRow extends MissionRow {
  condition: number;
}

/** The first "x" of `des` stands for the target, which grows by `addCondition` with every claim. */
export interface AchievementMissionRow extends MissionRow {
  baseCondition: number;
  addCondition: number;
}

/** A day of the new player's first week. */
export interface NewPlayerWelfareRow {
  id: number;
  /** `id`: 1 level, 2 videos, 3 daily missions, 4 yuan of red packets. `award`: points toward 100. */
  welfare: { id: number; award: number; condition: number }[];
}

export interface SignRow {
  /** The day, from 1 to 7. */
  id: number;
  /** 1 coins, 2 a red packet. */
  type: number;
  num: number;
}

/** Coins added to every coin day of the sign-in within a band of levels. */
export interface SignExtraRow {
  minLv: number;
  maxLv: number;
  extra: number;
}
