import type { Columns } from '../../src/game/model/confvo/BaseVO.ts';
import type { Rows } from '../../src/game/model/confvo/Rows.ts';
import { callerOutside, type Place, SourceError } from '../build/source.ts';

export type TableName = keyof Rows;
export type RowOf<Name extends TableName> = Columns<Rows[Name]>;

const KIT = 'resources/tables/Table.ts';

/** A configuration table. It remembers the source line of each row, to report mistakes with their place. */
export class Table<Name extends TableName> {
  readonly rows: RowOf<Name>[];
  private readonly place = callerOutside(KIT);
  private readonly places = new Map<RowOf<Name>, Place>();

  constructor(
    readonly name: Name,
    write: (row: (cells: RowOf<Name>) => RowOf<Name>) => RowOf<Name>[],
  ) {
    this.rows = write(cells => {
      this.places.set(cells, callerOutside(KIT));
      return cells;
    });
  }

  /** Returns an error that names the line of `row`, or the line of the table if `row` is missing. */
  mistake(text: string, row?: RowOf<Name>): SourceError {
    const place = (row && this.places.get(row)) ?? this.place;
    return new SourceError(place(), `${this.name}: ${text}`);
  }

  /** Throws an error with the text `rule` if the condition is false. `each` does the same for every row. */
  must(rule: string, holds: boolean): void {
    if (!holds) throw this.mistake(rule);
  }

  each(rule: string, holds: (row: RowOf<Name>, index: number) => boolean): void {
    const wrong = this.rows.find((row, index) => !holds(row, index));
    if (wrong) throw this.mistake(rule, wrong);
  }

  /** Checks each row together with the row above it. */
  eachAfter(rule: string, holds: (row: RowOf<Name>, above: RowOf<Name>) => boolean): void {
    this.each(rule, (row, index) => index === 0 || holds(row, this.rows[index - 1]));
  }

  has<Column extends keyof RowOf<Name>>(column: Column, value: RowOf<Name>[Column]): boolean {
    return this.rows.some(row => row[column] === value);
  }

  unique(column: keyof RowOf<Name> & string): void {
    const firstWith = (value: unknown) => this.rows.findIndex(row => row[column] === value);
    this.each(`an earlier row has the same ${column}`, (row, index) => firstWith(row[column]) === index);
  }

  /**
   * Checks that the column counts up by 1 from row to row, beginning with `first`. If `last` is given, the last row must have
   * this number.
   */
  numbered(column: keyof RowOf<Name> & string, first: number, last?: number): void {
    this.each(`${column} must count up from ${first}`, (row, index) => row[column] === first + index);
    if (last === undefined) this.must('it needs a row', this.rows.length > 0);
    else this.must(`it needs the rows ${first} to ${last}`, this.rows.length === last - first + 1);
  }
}
