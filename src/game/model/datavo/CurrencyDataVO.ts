export interface CurrencyDataVO {
  /** The player's coins. The stored number has a fraction, but the screen shows a whole number. */
  Coin: number;
  /** The player's balance in yuan, with two decimals. */
  RedBag: number;
  /** How many yuan the player has withdrawn so far. */
  RedBaged: number;
  /** How many coins are in the bowl. */
  TimeCoin: number;
  LastTimeCoinTime: number;
}
