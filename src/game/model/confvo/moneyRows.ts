import type { Range } from './cells.ts';

/** A tier of the cash-out center. */
export interface CashOutRow {
  id: number;
  /** 1: listed in the window. */
  type: number;
  money: number;
  moneyDes: string;
  doubleMoneyDes: string;
  friendid: number;
  /** 1: paid once to each player. */
  isOnlyOne: number;
  /** The tier's id at the server. */
  sendToServer: number;
}

/** A step of the new player's ladder. */
export interface NewPlayerCashOutRow {
  id: number;
  serverID: number;
  money: number;
  /** Login days for the single amount. */
  days: number;
  /** Videos for the single amount. */
  video: number;
  /** Further login days for the double. */
  login: number;
  /** Further videos for the double. */
  doubleVideo: number;
  /** Not in the archive: the ladder's window sets it to tell its steps from tiers, whose ids overlap. */
  newplayer?: boolean;
}

/** An offer of the first day (`moneyArr` is empty), or the row of draws that begins on the second. */
export interface NewCashOutRow {
  id: number;
  money: number;
  moneyDes: string;
  des: string;
  moneyArr: number[];
  /** Hours to wait before each draw of `moneyArr`. */
  awardInterval: number[];
  /** 1: a first-day row is offered. */
  valid: number;
  video: number;
}

/** What red packets are worth while the balance lies in a range, both ends included. */
export interface RedMainRow {
  balance: Range;
  red: Range;
  /** Yuan for each packet caught in the rain. */
  rain: number;
}

/** The dividend gods of a day. */
export interface RedRow {
  id: number;
  total_redCar: number;
  today_redCar: number;
}

/** The goal of a bargain. */
export interface HaggleRow {
  id: number;
  money: number;
  tips: string;
  /** Videos allowed in one bargain. */
  watch: number;
  /** For the server: yuan cut by a video and by a friend while the sum cut so far lies in `range`. */
  income: { range: Range; videoIncome: Range; friendIncome: Range }[];
}
