import { type RowOf, Table } from '../Table.ts';

/** The turtles' sizes from the base up. Each is a tenth smaller, which is the room for a tap that is a little off. */
const TURTLE_SIZES = [1.3, 1.2, 1.08, 0.97, 0.87, 0.78];

/** At its smallest a turtle always fits on one that was dropped at its smallest. The pulse quickens on each floor. */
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

// Difficulty, the top of the pulse in percent, and the ms for half a size.
export const TurtlesBaseSetting = new Table('TurtlesBaseSetting', row => [
  ...turtles(1, 124, 1200).map(row),
  ...turtles(2, 128, 1040).map(row),
  ...turtles(3, 132, 880).map(row),
  ...turtles(4, 136, 720).map(row),
]);

// A run begins at stage 0 and moves to the stage whose region holds 1 after its first good game.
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
  // Never rolled: the rules place the cash cattle by themselves.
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
