/** What a task of the first week asks for. */
export enum NewPlayerWelfareType {
  level = 1,
  video = 2,
  /** Daily missions completed. */
  daily = 3,
  /** Yuan earned, withdrawn or not. */
  redBag = 4,
}
