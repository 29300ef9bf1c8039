/** What the button of a sect does. Each value is the index of a page of the button. */
export enum EnumBtnSectOperateState {
  /** Join the sect. */
  add = 0,
  visit = 1,
  plunder = 2,
}
