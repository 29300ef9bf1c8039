import type { Range } from './cells.ts';

/** The prize for all places from the first to the second number in `rank`. */
export interface RankPrize {
  rank: Range;
  /** 1: coins. 2: yuan. */
  type: number;
  num: number;
}

/** The prizes of a ranking if the number of daily players is in the range `dau`. Without prizes, the activity is closed. */
export interface ActiveRow {
  dau: Range;
  cash?: RankPrize[];
}

/** How likely an action, such as a sign-in, brings a low-grade or a high-grade part in the activity "five blessings". */
export interface ActiveRateRow {
  low: number;
  high: number;
}

/** The prize for a place in the jackpot's ranking, in yuan. */
export interface AllServerAwardRow {
  id: number;
  award: number;
  afterTax: number;
}

/** A sector of the spin wheel. */
export interface LuckRow {
  /** 1: coins. 2: a red packet. 3: the next spin pays tenfold. 4: a part for the activity "five blessings". */
  type: number;
  /**
   * One of these factors is chosen at random. It multiplies the coins that a video pays, or the money in a normal red packet.
   */
  num: number[];
  /** Which picture of coins is shown, from 1 to 3. */
  gold_type: number;
  /** How likely a normal spin stops at this sector. */
  weight_1: number;
  /** How likely a spin that pays tenfold stops at this sector. */
  weight_2: number;
}

/** A stage of the phone lottery. */
export interface IphoneRow {
  /** How many draws this stage lasts. */
  times: number;
  /** The kinds of prizes in this stage. 1: pieces of a red packet. 2: pieces of a phone. 3: coins. */
  type: number[];
  red_num: number;
  iphone_num: number;
  /** The possible prizes. Each code is the kind x 100 + the number of pieces or coins. */
  reward: number[];
  phone_reward: number[];
}
