/** The prizes of the phone lottery. A prize's code is its kind x 100 + its count. */
export enum EnumLotteryHistoryType {
  redbag = 1,
  phone = 2,
  coin = 3,
  iphone = 4,
}
