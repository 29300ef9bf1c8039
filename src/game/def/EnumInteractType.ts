/** What a member of one sect did to a member of another. */
export enum EnumInteractType {
  visit = 0,
  plunderSuccess = 1,
  plunderFail = 2,
}
