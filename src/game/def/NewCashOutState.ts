/** The stages of a new player's cash-out. Callers compare them by order. */
export enum NewCashOutState {
  First = 0,
  Second = 1,
  MainCashOut = 2,
}
