import type { Point } from '../../engine/index.ts';
import { MathUtils } from './MathUtils.ts';

/** A node or a UI object. */
export interface Flier extends Point {
  scaleX: number;
  scaleY: number;
}

const ARRIVAL_DISTANCE = 20;

/** One flight along a quadratic curve that swings out to a random side. */
export class EffectItem {
  private readonly start: Point;
  private readonly control: Point;
  private readonly end: Point;
  private elapsed = 0;

  constructor(
    private readonly display: Flier,
    target: Point,
    private readonly duration: number,
    readonly complete: () => void,
  ) {
    this.start = { x: display.x, y: display.y };
    this.end = { x: target.x, y: target.y };
    const x = display.x + (target.x - display.x) / 3;
    const y = display.y + (target.y - display.y) / 3;
    const swing = (Math.random() < 0.5 ? 1 : -1) * MathUtils.randomBetween(0.1, 0.5);
    this.control = { x: x + swing * y, y: y - swing * x };
  }

  /** Near enough or out of time. The display stays where it is, since a snap would show. */
  get IsOver(): boolean {
    return this.distanceToEnd(this.display) <= ARRIVAL_DISTANCE || this.elapsed > this.duration;
  }

  fly(ms: number): void {
    const { display, start, control, end } = this;
    // Something else may have moved the display away from a start that lay on the target.
    const wholeWay = Math.max(this.distanceToEnd(start), ARRIVAL_DISTANCE);
    const scale = 0.7 + (0.5 * this.distanceToEnd(display)) / wholeWay;
    display.scaleX = scale;
    display.scaleY = scale;
    const t = this.duration > 0 ? this.elapsed / this.duration : 1;
    display.x = (1 - t) ** 2 * start.x + 2 * t * (1 - t) * control.x + t ** 2 * end.x;
    display.y = (1 - t) ** 2 * start.y + 2 * t * (1 - t) * control.y + t ** 2 * end.y;
    this.elapsed += ms;
  }

  private distanceToEnd({ x, y }: Point): number {
    return Math.hypot(this.end.x - x, this.end.y - y);
  }
}
