import { type RowOf, Table } from '../Table.ts';

/**
 * The sizes of the turtles, from the lowest to the highest. Each is about a tenth smaller than the one below, so that a tap at
 * nearly the right moment is good enough.
 */
const TURTLE_SIZES = [1.3, 1.2, 1.08, 0.97, 0.87, 0.78];

/**
 * Each turtle grows and shrinks until the player drops it. At its smallest, it always fits on the smallest size of the turtle
 * below. Higher turtles change their size faster.
 */
const turtles = (Difficulty: number, largest: number, ms: number) =>
  TURTLE_SIZES.map(
    (BaseScale, floor): RowOf<'TurtlesBaseSetting'> => ({
      Difficulty,
      TurtleID: floor + 1,
      BaseScale,
      ScaleFloor: [
        [0.82, 2],
        [0.84, 1],
      ],
      ScaleCeil: [
        [(largest - 6) / 100, 1],
        [largest / 100, 2],
      ],
      ScaleTime: ms - floor * 30,
      ScaleRound: 0.5,
    }),
  );

// The arguments of `turtles`: difficulty, largest size in percent, and the ms in which the size changes by half.
export const TurtlesBaseSetting = new Table('TurtlesBaseSetting', row => [
  ...turtles(1, 124, 1200).map(row),
  ...turtles(2, 128, 1040).map(row),
  ...turtles(3, 132, 880).map(row),
  ...turtles(4, 136, 720).map(row),
]);

// A game begins at stage 0. After the first good result, it moves on to the stage whose `MoneyRegion` contains 1.
export const TurtlesStageDifficulty = new Table('TurtlesStageDifficulty', row => [
  row({
    Stages: 0,
    MoneyRegion: [0, 1],
    InitialDifficulty: 1,
    ConsecutiveVictoryNum: 1,
    ContinuousFailureNum: 1,
    LowestDifficulty: 1,
    HighestDifficulty: 1,
  }),
  row({
    Stages: 1,
    MoneyRegion: [1, 1000],
    InitialDifficulty: 2,
    ConsecutiveVictoryNum: 1,
    ContinuousFailureNum: 1,
    LowestDifficulty: 1,
    HighestDifficulty: 4,
  }),
]);

const COINS = 1;
const PACKET = 2;
const CASH = 3;

export const TurtleReward = new Table('TurtleReward', row => [
  row({ Floor: 1, type: COINS, acquisition: 100, Magnification: [0.1, 0.2] }),
  row({ Floor: 2, type: COINS, acquisition: 100, Magnification: [0.2, 0.4] }),
  row({ Floor: 3, type: COINS, acquisition: 80, Magnification: [0.4, 0.6] }),
  row({ Floor: 3, type: PACKET, acquisition: 20, Magnification: [0.4, 0.6] }),
  row({ Floor: 4, type: COINS, acquisition: 60, Magnification: [0.6, 0.9] }),
  row({ Floor: 4, type: PACKET, acquisition: 40, Magnification: [0.6, 0.9] }),
  row({ Floor: 5, type: COINS, acquisition: 40, Magnification: [0.9, 1.2] }),
  row({ Floor: 5, type: PACKET, acquisition: 60, Magnification: [0.9, 1.2] }),
  row({ Floor: 6, type: COINS, acquisition: 20, Magnification: [1.5, 2] }),
  row({ Floor: 6, type: PACKET, acquisition: 80, Magnification: [1.2, 1.8] }),
]);

export const CattleReward = new Table('CattleReward', row => [
  row({ ID: 1, CellID: 1, Stages: 0, AwardType: COINS, Weight: 65, MultipleWeight: 0.6 }),
  row({ ID: 2, CellID: 2, Stages: 0, AwardType: PACKET, Weight: 35, MultipleWeight: 0 }),
  // Never drawn at random (weight 0): `CattleRules` decides when a cash ox appears.
  row({ ID: 4, CellID: 4, Stages: 0, AwardType: CASH, Weight: 0, MultipleWeight: 0 }),
]);

export const CattleStage = new Table('CattleStage', row => [
  row({
    Stages: 0,
    NumsOfMultiple: [2, 5],
    MultipleProbability: [
      [2, 60],
      [3, 30],
      [5, 10],
    ],
  }),
]);
