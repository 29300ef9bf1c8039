/** The kinds of prizes in the phone lottery. Stored prize codes are the kind x 100 + the number won. */
export enum EnumLotteryHistoryType {
  redbag = 1,
  phone = 2,
  coin = 3,
  iphone = 4,
}
