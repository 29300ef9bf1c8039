/** When the account was made. One made after 18:00 has its first day's offers a day longer. */
export enum NewCashOut_RegistTyp {
  Old = 0,
  Before_18 = 1,
  After_18 = 2,
}
