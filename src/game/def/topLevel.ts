/** The highest level that players can reach. The level table contains one more, but buying that one always fails. */
export const TOP_LEVEL = 49;
