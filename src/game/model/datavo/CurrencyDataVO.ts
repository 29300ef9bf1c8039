export interface CurrencyDataVO {
  /** Kept with its fraction, shown whole. */
  Coin: number;
  /** The balance in yuan, to two decimals. */
  RedBag: number;
  /** Yuan withdrawn so far. */
  RedBaged: number;
  /** Coins waiting in the bowl. */
  TimeCoin: number;
  /** When `TimeCoin` last changed. */
  LastTimeCoinTime: number;
}
