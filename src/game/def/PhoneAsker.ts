/** The window that asks the player to bind a phone number. Analytics reports contain these values. */
export enum PhoneAsker {
  consolation = '1',
  personalCenter = '2',
  /** The jackpot's window also shows the extra packet. */
  jackpot = '3',
}
