/** A row of a table as a record. Subclasses only `declare` their columns: a field of their own would be wiped. */
export class BaseVO {
  constructor(row?: object) {
    // Inherited columns count too, which `Object.assign` would leave out.
    for (const column in row) Reflect.set(this, column, Reflect.get(row, column));
  }

  /** A plain record with the same values, which are shared. */
  deepClone(): Columns<this> {
    return { ...this };
  }
}

/** A row as it stands in the archive. */
export type Columns<Row> = Omit<Row, keyof BaseVO>;
