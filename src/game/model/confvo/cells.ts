export type Range = [low: number, high: number];

/** The values for a random choice. A value with a higher weight is chosen more often. */
export type Weighted = [value: number, weight: number][];

/** The game never reads tables with this row type, so their columns need no types. */
export type UnreadRow = Record<string, unknown>;
