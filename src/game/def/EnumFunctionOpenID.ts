/** The features that a level unlocks, by their id in the table `FunctionOpen`. */
export enum EnumFunctionOpenID {
  sect = 1,
  fiveBless = 2,
  judge = 3,
  hoodle = 4,
  allServerAward = 5,
}
