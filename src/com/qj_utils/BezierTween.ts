import { callSafely, type Point, timers } from '../../engine/index.ts';
import { EffectItem, type Flier } from './EffectItem.ts';

/** Lets coins and red packets fly along a curve to the counter at the top, and shrink on the way. */
export class BezierTween {
  private static readonly _bezierList: EffectItem[] = [];

  static randomTo(
    display: Flier,
    target: Point,
    duration = 700,
    complete?: () => void,
    caller?: unknown,
  ): void {
    BezierTween._bezierList.push(new EffectItem(display, target, duration, () => complete?.call(caller)));
    if (!timers.has(BezierTween._onFrame, BezierTween))
      timers.frameLoop(1, BezierTween._onFrame, BezierTween);
  }

  private static _onFrame(ms: number): void {
    const flights = BezierTween._bezierList;
    for (let index = flights.length - 1; index >= 0; index--) {
      const flight = flights[index];
      if (flight.IsOver) {
        flights.splice(index, 1);
        callSafely(flight.complete);
      } else flight.fly(ms);
    }
  }
}
