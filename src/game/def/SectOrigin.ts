/** The screen from which the player has started a visit or plunder. */
export enum SectOrigin {
  sect = 1,
  /** The list of messages, from which the player returns a visit or takes revenge. */
  message = 2,
}
