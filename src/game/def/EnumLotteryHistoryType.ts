/**
 * The kinds of prizes in the phone lottery. The save record stores each prize as a code: the kind x 100 + the number of pieces
 * or coins.
 */
export enum EnumLotteryHistoryType {
  redbag = 1,
  phone = 2,
  coin = 3,
  iphone = 4,
}
