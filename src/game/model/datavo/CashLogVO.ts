/** One withdrawal, in yuan. */
export interface CashLogVO {
  money: number;
  timestamp: number;
}
