import { MathUtils } from '../../../../com/index.ts';
import type { Range } from '../../../model/confvo/cells.ts';

/** `toFixed` judges the exact value; multiplying by 100 first would round twice. */
export function roundToCents(yuan: number): number {
  return Number(yuan.toFixed(2));
}

export function drawYuan([low, high]: Range): number {
  return roundToCents(MathUtils.randomBetween(low, high));
}
