/** Why a share did not count. It chooses the words of the dialog that offers another try. */
export enum ShareFailure {
  /** Too quick or unlucky, and nobody could tell whether it had arrived. */
  unchecked = 0,
  neverOpened = 1,
  /** Too quick or unlucky, though it had arrived. */
  openedButRefused = 2,
}
