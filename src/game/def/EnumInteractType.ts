/** What one sect member did to another. */
export enum EnumInteractType {
  visit = 0,
  plunderSuccess = 1,
  plunderFail = 2,
}
