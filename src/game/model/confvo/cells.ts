export type Range = [low: number, high: number];

/** Values with their weights in a draw. */
export type Weighted = [value: number, weight: number][];

/** A row of a table whose columns nobody reads. */
export type UnreadRow = Record<string, unknown>;
