/** Why a share didn't count. Decides the text of the dialog that offers another try. */
export enum ShareFailure {
  /**
   * The game refused the share because the player came back too soon, or by chance (`sharefail_chance`). Whether anybody has
   * opened the shared link is unknown.
   */
  unchecked = 0,
  neverOpened = 1,
  /**
   * Somebody has opened the shared link. The game still refused the share, because the player came back too soon, or by chance
   * (`sharefail_chance_android`).
   */
  openedButRefused = 2,
}
