import type { Range } from './cells.ts';

/** The prize of a band of ranks, both ends included. */
export interface RankPrize {
  rank: Range;
  /** 1 coins, 2 yuan. */
  type: number;
  num: number;
}

/** The prizes of a ranking for an audience of a certain size. Without prizes the activity is closed. */
export interface ActiveRow {
  dau: Range;
  cash?: RankPrize[];
}

/** The chances of a low-grade and of a high-grade blessing from one source. */
export interface ActiveRateRow {
  low: number;
  high: number;
}

/** A place of the all-server jackpot, in yuan. */
export interface AllServerAwardRow {
  id: number;
  award: number;
  afterTax: number;
}

/** A sector of the spin table. */
export interface LuckRow {
  /** 1 coins, 2 a red packet, 3 the ten-times special, 4 a blessing. */
  type: number;
  /** Multipliers of `gold_video` or of the common red packet; one is drawn. */
  num: number[];
  /** Which heap of coins is shown. */
  gold_type: number;
  weight_1: number;
  /** The weight in the spin after a ten-times video. */
  weight_2: number;
}

/** A stage of the phone lottery. */
export interface IphoneRow {
  /** The draws that it lasts. */
  times: number;
  /** The kinds that it pays: 1 red-packet pieces, 2 phone pieces, 3 coins. */
  type: number[];
  red_num: number;
  iphone_num: number;
  /** Prize codes: the kind times 100, plus the count. */
  reward: number[];
  phone_reward: number[];
}
