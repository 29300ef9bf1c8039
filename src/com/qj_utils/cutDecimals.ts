/** 0.29 x 100 is 28.999… in floating point. Without this correction, rounding down would lose a cent. */
const ROUNDING_SLACK = 0.000001;

export function cutDecimals(value: number, decimals = 2): number {
  const factor = 10 ** decimals;
  return Math.floor(value * factor + ROUNDING_SLACK) / factor;
}
