import { MathUtils } from '../../qj_utils/MathUtils.ts';
import { isRecord, parseRecord } from '../inner_utils/json.ts';

// Each code tells how a reward is earned and how often in a row: 101 is one share, 102 two shares, 201 one video.
const DEFAULT_SHARE_POINTS: Record<string, unknown> = {
  inactive: [
    { point: [101, 102], prob: 40 },
    { point: [102, 101], prob: 60 },
  ],
  default: [{ point: [101, 102] }],
};
const ONE_VIDEO_POINT = 201;

/** Picks a random sequence of share points. Uses the first of `keys` that the configured table contains. */
export function drawSharePoints(configuredTable: string | undefined, keys: string[]): number[] {
  const table = parseRecord(configuredTable) ?? DEFAULT_SHARE_POINTS;
  const alternatives = keys.map(key => table[key]).find(Boolean);
  if (!Array.isArray(alternatives) || alternatives.length === 0) return [ONE_VIDEO_POINT];
  const points = MathUtils.getRDFromProbList(alternatives.filter(isRecord), 'point', 'prob');
  return Array.isArray(points) ? points.map(Number) : [ONE_VIDEO_POINT];
}
