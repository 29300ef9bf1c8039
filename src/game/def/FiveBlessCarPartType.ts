/** The five blessings. The save record contains them under these names. */
export enum FiveBlessCarPartType {
  chassis = 'chassis',
  engine = 'engine',
  body = 'body',
  tyre = 'tyre',
  gear = 'gear',
}
