/** The work that companions can be sent to. */
export enum WorkType {
  patroling = 1,
  felling = 2,
  fishing = 3,
}
