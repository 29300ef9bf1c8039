/** Why a share didn't count. Decides the text of the dialog that offers another try. */
export enum ShareFailure {
  /**
   * The player came back too soon, or a random draw (`sharefail_chance`) refused the share. Whether anybody has opened the
   * shared link is unknown.
   */
  unchecked = 0,
  neverOpened = 1,
  /**
   * Somebody has opened the shared link. But the player came back too soon, or a random draw (`sharefail_chance_android`)
   * refused the share.
   */
  openedButRefused = 2,
}
