/** The features that are unlocked at a certain level, by their id in the table `FunctionOpen`. */
export enum EnumFunctionOpenID {
  sect = 1,
  fiveBless = 2,
  judge = 3,
  hoodle = 4,
  allServerAward = 5,
}
