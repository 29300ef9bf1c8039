import type { Range } from './cells.ts';

/** A tier: one of the sums that the player can withdraw in the cash-out center. */
export interface CashOutRow {
  id: number;
  /** 1: the cash-out center shows this tier. */
  type: number;
  money: number;
  moneyDes: string;
  doubleMoneyDes: string;
  friendid: number;
  /** 1: each player can withdraw this tier only once. */
  isOnlyOne: number;
  /**
   * The id under which the simulated backend counts this tier, except for the sign-in tier, which it counts under its `id`. If
   * this is 0, the cash-out center refuses to withdraw the tier.
   */
  sendToServer: number;
}

/** A step of the ladder, a series of small withdrawals for newer players. */
export interface NewPlayerCashOutRow {
  id: number;
  serverID: number;
  money: number;
  /** On how many days the player must have logged in. */
  days: number;
  /** How many videos the player must have watched. */
  video: number;
  /** How many additional login days the player needs for twice the sum. */
  login: number;
  /** How many additional videos the player needs for twice the sum. */
  doubleVideo: number;
  /** Not a column of the table. `WinNewPlayerCashOut` sets this to true when the player withdraws the sum. */
  newplayer?: boolean;
}

/**
 * A withdrawal that newcomers are offered on their first day. If `moneyArr` contains sums, the row is for their withdrawals
 * from the second day on.
 */
export interface NewCashOutRow {
  id: number;
  money: number;
  moneyDes: string;
  des: string;
  moneyArr: number[];
  /** How many hours the player must wait before each withdrawal in `moneyArr`. */
  awardInterval: number[];
  /** 1: this first-day offer is available. */
  valid: number;
  video: number;
}

/** How much red packets pay while the player's balance is in the range `balance`, in yuan. */
export interface RedMainRow {
  balance: Range;
  red: Range;
  /** How much each packet in the red-packet rain pays. */
  rain: number;
}

/** One row for each day. The game uses only the number of rows, not their columns. */
export interface RedRow {
  id: number;
  total_redCar: number;
  today_redCar: number;
}

/** A prize for which the player can bargain: videos and friends lower its price until it's free. */
export interface HaggleRow {
  id: number;
  money: number;
  tips: string;
  /** How many videos can lower the price. */
  watch: number;
  /** How many yuan a video or a friend takes off the price, if the sum taken off so far is in `range`. */
  income: { range: Range; videoIncome: Range; friendIncome: Range }[];
}
