import { MathUtils } from '../../qj_utils/MathUtils.ts';
import { isRecord, parseRecord } from '../inner_utils/json.ts';

// A code's hundreds digit is the way (1 share, 2 video), its last two digits say how often.
const BUILT_IN_TABLE: Record<string, unknown> = {
  inactive: [
    { point: [101, 102], prob: 40 },
    { point: [102, 101], prob: 60 },
  ],
  default: [{ point: [101, 102] }],
};
const ONE_VIDEO = 201;

/** Draws a sequence of share points from the first of the keys that the configured table holds. */
export function drawSharePoints(configuredTable: string | undefined, keys: string[]): number[] {
  const table = parseRecord(configuredTable) ?? BUILT_IN_TABLE;
  const alternatives = keys.map(key => table[key]).find(Boolean);
  if (!Array.isArray(alternatives) || alternatives.length === 0) return [ONE_VIDEO];
  const points = MathUtils.getRDFromProbList(alternatives.filter(isRecord), 'point', 'prob');
  return Array.isArray(points) ? points.map(Number) : [ONE_VIDEO];
}
