/** What has opened `WinBindPhone`, where the player binds a phone number. Analytics reports contain these values. */
export enum PhoneAsker {
  consolation = '1',
  personalCenter = '2',
  /** In this case, `WinBindPhone` also shows the jackpot's own red packet. */
  jackpot = '3',
}
