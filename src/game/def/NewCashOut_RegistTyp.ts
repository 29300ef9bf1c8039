/** When the account was created. If that was after 18:00, the first day's offers last until the end of the next day. */
export enum NewCashOut_RegistTyp {
  Old = 0,
  Before_18 = 1,
  After_18 = 2,
}
