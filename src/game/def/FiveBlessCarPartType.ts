/** The five blessings, by their keys in the save record. */
export enum FiveBlessCarPartType {
  chassis = 'chassis',
  engine = 'engine',
  body = 'body',
  tyre = 'tyre',
  gear = 'gear',
}
