/** What the button of a sect offers, by the number of its page. The game itself chooses the page by name. */
export enum EnumBtnSectOperateState {
  /** Joining it. */
  add = 0,
  visit = 1,
  plunder = 2,
}
