export const CATTLE_AMOUNT_PER_TURN = 10;
/** The look of the cash cattle. */
export const CASH_CATTLE_CELLID = 4;

/** The `ID` of a row of the reward table. */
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
