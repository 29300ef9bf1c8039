/** Where a step of the online-time ladder stands. */
export enum EnumOnlineTaskState {
  canNotGet = 0,
  canGet = 1,
  hasGet = 2,
}
