/** The stages of a newcomer's withdrawals. Some code compares the values, so keep their order. */
export enum NewCashOutState {
  First = 0,
  Second = 1,
  MainCashOut = 2,
}
