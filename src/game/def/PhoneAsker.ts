/** Who asks the player to bind a phone number, as the reports tell it. */
export enum PhoneAsker {
  consolation = '1',
  personalCenter = '2',
  /** Its window also shows the extra red packet. */
  jackpot = '3',
}
