/** What the button of a sect offers. */
export enum EnumBtnSectOperateState {
  /** Joining it. */
  add = 0,
  visit = 1,
  plunder = 2,
}
