export type Range = [low: number, high: number];

/** The values for a random choice. A value with a higher weight is chosen more often. */
export type Weighted = [value: number, weight: number][];

/** A row of a table that the game never reads. */
export type UnreadRow = Record<string, unknown>;
