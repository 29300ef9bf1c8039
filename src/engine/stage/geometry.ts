/*
 * Tests points against rectangles, and turns rectangles into corner points and points back into an
 * enclosing box.
 */
import type { Matrix } from '../pixi.ts';
import type { Rect } from '../platform/Platform.ts';

export interface Point {
  x: number;
  y: number;
}

/**
 * The right and lower edges are outside: from x 0 with width 10, 9.9 is inside and 10 isn't.
 */
export function contains(rect: Rect, { x, y }: Point): boolean {
  return x >= rect.x && y >= rect.y && x < rect.x + rect.width && y < rect.y + rect.height;
}

export function cornersOf({ x, y, width, height }: Rect): Point[] {
  return [
    { x, y },
    { x: x + width, y },
    { x, y: y + height },
    { x: x + width, y: y + height },
  ];
}

export function boxAround(points: Point[]): Rect {
  // Without points, `Math.min` would return Infinity.
  if (!points.length) return { x: 0, y: 0, width: 0, height: 0 };
  const xs = points.map(point => point.x);
  const ys = points.map(point => point.y);
  const x = Math.min(...xs);
  const y = Math.min(...ys);
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}

export function transformedCorners(rect: Rect, matrix: Matrix): Point[] {
  return rect.width || rect.height ? cornersOf(rect).map(corner => matrix.apply(corner)) : [];
}
