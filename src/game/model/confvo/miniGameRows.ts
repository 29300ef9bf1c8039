import type { Range, Weighted } from './cells.ts';

/** The pinball's physics: three restitutions, the ball's mass and the forces that a calibration tries. */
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

/** A slot of the pinball, from 0 to 5. */
export interface HoodleMarblesRow {
  ID: number;
  Weight: number;
  /** The forces that carry the ball into the slot, by how far the spring was pulled. */
  Forces: [forceIndex: number, force: number][];
}

/** How the turtle of one floor pulses at one difficulty. */
export interface TurtlesBaseSettingRow {
  Difficulty: number;
  TurtleID: number;
  BaseScale: number;
  ScaleFloor: Weighted;
  ScaleCeil: Weighted;
  /** The ms in which the scale changes by `ScaleRound`. */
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
  /** 1 coins, 2 a red packet; 3 is paid by the server alone. */
  type: number;
  /** The weight among the rows of its floor. */
  acquisition: number;
  /** A multiplier of `gold_video` or of the common red packet. */
  Magnification: Range;
}

export interface CattleRewardRow {
  ID: number;
  /** The animal's look from 1 to 5; 4 is the cash cattle. */
  CellID: number;
  Stages: number;
  /** 1 coins, 2 a red packet, 3 cash. */
  AwardType: number;
  Weight: number;
  /** The chance of carrying the multiplier when one is due. */
  MultipleWeight: number;
}

export interface CattleStageRow {
  Stages: number;
  /** A multiplier is due after a count from the first up to, not including, the second. */
  NumsOfMultiple: Range;
  MultipleProbability: Weighted;
}
