/** The five blessings. They are named after car parts, because save records contain these old names. */
export enum FiveBlessCarPartType {
  chassis = 'chassis',
  engine = 'engine',
  body = 'body',
  tyre = 'tyre',
  gear = 'gear',
}
