import { ColorMatrixFilter } from '../pixi.ts';

/** Four rows (red, green, blue, alpha) of five numbers: the shares of the four channels, and an offset from 0 to 1. */
export type ColorMatrix = readonly number[];

const LUMINANCE = [0.299, 0.587, 0.114, 0, 0];
const SAME_ALPHA = [0, 0, 0, 1, 0];

export const GREYSCALE: ColorMatrix = [...LUMINANCE, ...LUMINANCE, ...LUMINANCE, ...SAME_ALPHA];

/** Returns a matrix that makes every pixel the same grey (0 to 255). The transparency remains. */
export function silhouette(level: number): ColorMatrix {
  const flat = [0, 0, 0, 0, level / 255];
  return [...flat, ...flat, ...flat, ...SAME_ALPHA];
}

const filters = new Map<string, ColorMatrixFilter>();

export function filterFor(matrix: ColorMatrix): ColorMatrixFilter {
  const key = matrix.join();
  let filter = filters.get(key);
  if (!filter) {
    filter = new ColorMatrixFilter({ resolution: 'inherit' });
    filter.matrix = [...matrix] as ColorMatrixFilter['matrix'];
    filters.set(key, filter);
  }
  return filter;
}
