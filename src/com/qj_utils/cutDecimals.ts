/** 0.29 x 100 is 28.99…, which would cost a cent. */
const ROUNDING_SLACK = 0.000001;

/** Cuts off, without rounding, all but the given number of decimals. */
export function cutDecimals(value: number, decimals = 2): number {
  const factor = 10 ** decimals;
  return Math.floor(value * factor + ROUNDING_SLACK) / factor;
}
