/** The state of a reward for the time spent online. */
export enum EnumOnlineTaskState {
  canNotGet = 0,
  canGet = 1,
  hasGet = 2,
}
