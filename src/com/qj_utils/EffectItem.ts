/*
 * Computes one flight along a quadratic Bézier curve. The constructor fixes the start, the end and
 * a random control point, and each `fly` then moves and scales the object. The caller must check
 * `IsOver` before each `fly` and run `complete` itself.
 */
import type { Point } from '../../engine/index.ts';
import { MathUtils } from './MathUtils.ts';

/** Anything that can fly: a `Node` or a `UIObject`. */
export interface Flier extends Point {
  scaleX: number;
  scaleY: number;
}

const ARRIVAL_DISTANCE = 20;

/** One flight along a curve that bends randomly to the left or right. */
export class EffectItem {
  private readonly start: Point;
  private readonly _control: Point;
  private readonly _end: Point;
  private _elapsed = 0;

  constructor(
    private readonly _display: Flier,
    target: Point,
    private readonly duration: number,
    readonly complete: () => void,
  ) {
    // Copies the coordinates, because `_display` moves during the flight.
    this.start = { x: _display.x, y: _display.y };
    this._end = { x: target.x, y: target.y };
    const x = _display.x + (target.x - _display.x) / 3;
    const y = _display.y + (target.y - _display.y) / 3;
    const swing = (Math.random() < 0.5 ? 1 : -1) * MathUtils.randomBetween(0.1, 0.5);
    // Shifts the point at one third of the way by its own coordinates, turned by 90 degrees. From
    // (100, 900) to (100, 60), that point is (100, 620), and a swing of 0.1 moves it to (162,
    // 610).
    this._control = { x: x + swing * y, y: y - swing * x };
  }

  get IsOver(): boolean {
    return this._distanceToEnd(this._display) <= ARRIVAL_DISTANCE || this._elapsed > this.duration;
  }

  fly(ms: number): void {
    const { _display: display, start, _control: control, _end: end } = this;
    // Use at least the arrival distance, to avoid a division by 0.
    const wholeWay = Math.max(this._distanceToEnd(start), ARRIVAL_DISTANCE);
    // Falls from 1.2 at the start to 0.7 at the target, for flights of at least 20.
    const scale = 0.7 + (0.5 * this._distanceToEnd(display)) / wholeWay;
    display.scaleX = scale;
    display.scaleY = scale;
    const t = this.duration > 0 ? this._elapsed / this.duration : 1;
    display.x = (1 - t) ** 2 * start.x + 2 * t * (1 - t) * control.x + t ** 2 * end.x;
    display.y = (1 - t) ** 2 * start.y + 2 * t * (1 - t) * control.y + t ** 2 * end.y;
    // Added after the move, so the first frame still draws the start.
    this._elapsed += ms;
  }

  private _distanceToEnd({ x, y }: Point): number {
    return Math.hypot(this._end.x - x, this._end.y - y);
  }
}
