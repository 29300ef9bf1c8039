import { MathUtils } from '../../qj_utils/MathUtils.ts';
import { isRecord, parseRecord } from '../inner_utils/json.ts';

// Each number in `point` tells how the player earns the next rewards. 101: one reward by sharing. 102: two rewards by sharing.
// 201: one reward by watching a video.
const DEFAULT_SHARE_POINTS: Record<string, unknown> = {
  inactive: [
    { point: [101, 102], prob: 40 },
    { point: [102, 101], prob: 60 },
  ],
  default: [{ point: [101, 102] }],
};
const ONE_VIDEO_STEP_CODE = 201;

/**
 * Picks a random sequence of codes, such as 101 for a share or 201 for a video. Uses the first of `keys` that the table
 * contains.
 */
export function drawSharePoints(configuredTable: string | undefined, keys: string[]): number[] {
  const table = parseRecord(configuredTable) ?? DEFAULT_SHARE_POINTS;
  const alternatives = keys.map(key => table[key]).find(Boolean);
  if (!Array.isArray(alternatives) || alternatives.length === 0) return [ONE_VIDEO_STEP_CODE];
  const points = MathUtils.getRDFromProbList(alternatives.filter(isRecord), 'point', 'prob');
  return Array.isArray(points) ? points.map(Number) : [ONE_VIDEO_STEP_CODE];
}
