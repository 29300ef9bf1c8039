/** What the button of a sect does. Each value is the index of the button's state in the UI package. */
export enum EnumBtnSectOperateState {
  /** Join the sect. */
  add = 0,
  visit = 1,
  plunder = 2,
}
