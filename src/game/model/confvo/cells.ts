export type Range = [low: number, high: number];

export type Weighted = [value: number, weight: number][];

/** The game never reads tables with this row type, so their columns need no types. */
export type UnreadRow = Record<string, unknown>;
