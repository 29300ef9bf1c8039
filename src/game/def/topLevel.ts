/** The highest level that can be reached. The table has one more, which can only be tried for. */
export const TOP_LEVEL = 49;
