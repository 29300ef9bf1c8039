import type { Range, Weighted } from './cells.ts';

/**
 * The physics of the pinball. `Pillar`, `Wall` and `Top` are how strongly the ball bounces off them. `BaseForce`, `StepForce`
 * and `MaxForce` are only used in debug builds.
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
  /** The reward is a basic amount of coins or money, multiplied by a random number from this range. */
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
  /** The chance that this ox pays several times its coins. Only some turns have such an ox. */
  MultipleWeight: number;
}

export interface CattleStageRow {
  Stages: number;
  /**
   * After this many turns, there is a turn in which one ox pays several times its coins. The number is random: at least the
   * first value, but below the second.
   */
  NumsOfMultiple: Range;
  MultipleProbability: Weighted;
}
