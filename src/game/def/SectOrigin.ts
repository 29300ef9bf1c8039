/** Where the player set out for a visit or a plunder. */
export enum SectOrigin {
  sect = 1,
  /** A return visit or a revenge. */
  message = 2,
}
