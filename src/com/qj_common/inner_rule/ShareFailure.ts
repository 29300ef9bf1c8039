/** Why a share didn't count. Decides the text of the dialog that offers another try. */
export enum ShareFailure {
  /** Too quick or failed by chance. Nobody knows whether the shared link was opened. */
  unchecked = 0,
  neverOpened = 1,
  /** Too quick or failed by chance, although the shared link was opened. */
  openedButRefused = 2,
}
