import type { Range, Weighted } from './cells.ts';

/**
 * The physics of the pinball. `Pillar`, `Wall` and `Top` are how strongly the ball bounces off them. Only debug builds use the
 * three forces.
 */
export interface HoodleRow {
  ID: number;
  Pillar: number;
  Wall: number;
  Top: number;
  Mass: number;
  BaseForce: number;
  StepForce: number;
  MaxForce: number;
}

/** One of the six slots where the pinball can land. `ID` is from 0 to 5. */
export interface HoodleMarblesRow {
  ID: number;
  Weight: number;
  /** The forces that bring the ball into this slot, by how far the player has pulled the spring. */
  Forces: [forceIndex: number, force: number][];
}

/** How the turtle on one floor grows and shrinks at one difficulty. */
export interface TurtlesBaseSettingRow {
  Difficulty: number;
  TurtleID: number;
  BaseScale: number;
  ScaleFloor: Weighted;
  ScaleCeil: Weighted;
  /** How many ms it takes to change the scale by `ScaleRound`. */
  ScaleTime: number;
  ScaleRound: number;
}

export interface TurtlesStageDifficultyRow {
  Stages: number;
  MoneyRegion: Range;
  InitialDifficulty: number;
  ConsecutiveVictoryNum: number;
  ContinuousFailureNum: number;
  LowestDifficulty: number;
  HighestDifficulty: number;
}

export interface TurtleRewardRow {
  Floor: number;
  /** 1: coins. 2: a red packet. 3: cash, which only the backend can pay. */
  type: number;
  /** How likely this reward is chosen, compared with the other rewards of the floor. */
  acquisition: number;
  /** The range for the reward, as a multiple of `gold_video` or of the usual red packet. */
  Magnification: Range;
}

export interface CattleRewardRow {
  ID: number;
  /** The picture of the ox, from 1 to 5. 4 is the cash ox. */
  CellID: number;
  Stages: number;
  /** 1: coins. 2: a red packet. 3: cash. */
  AwardType: number;
  Weight: number;
  /** Some throws have a multiplier, which increases the coins for one ox. This is the chance that it applies to this ox. */
  MultipleWeight: number;
}

export interface CattleStageRow {
  Stages: number;
  /**
   * How many throws there are between two multipliers. The number is random: at least the first value, but below the second.
   */
  NumsOfMultiple: Range;
  MultipleProbability: Weighted;
}
