/** Why a share didn't count. Decides the text of the dialog that offers another try. */
export enum ShareFailure {
  /**
   * The player came back too soon, or the share was rejected at random. It is unknown whether anybody has opened the shared
   * link.
   */
  unchecked = 0,
  neverOpened = 1,
  /** The player came back too soon, or the share was rejected at random, although somebody has opened the shared link. */
  openedButRefused = 2,
}
