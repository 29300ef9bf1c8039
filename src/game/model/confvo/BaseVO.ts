/**
 * A row of a configuration table. Subclasses must use `declare` for their columns. Otherwise, the columns would be undefined.
 */
export class BaseVO {
  constructor(row?: object) {
    // Copy inherited columns, too. `Object.assign` would leave them out.
    for (const column in row) Reflect.set(this, column, Reflect.get(row, column));
  }

  /** Returns a plain object with the same values. Lists in the row are shared, not copied. */
  deepClone(): Columns<this> {
    return { ...this };
  }
}

export type Columns<Row> = Omit<Row, keyof BaseVO>;
