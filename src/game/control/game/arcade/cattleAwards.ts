export const CATTLE_AMOUNT_PER_TURN = 10;
/** The `CellID` of an ox that pays cash. It selects the picture of the ox. */
export const CASH_CATTLE_CELLID = 4;

/** The `ID` of each award in the table of cattle rewards. */
export enum CattleAwardId {
  coins = 1,
  redBag = 2,
  cash = 3,
  cashCattle = 4,
}

export enum EAwards {
  GameCoin = 1,
  RedBag = 2,
  Cash = 3,
}
