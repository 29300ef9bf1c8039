/** What the button of a sect does. The values are page numbers of the button, but the game selects these pages by name. */
export enum EnumBtnSectOperateState {
  /** Join the sect. */
  add = 0,
  visit = 1,
  plunder = 2,
}
