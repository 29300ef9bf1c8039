import type { Point } from '../../engine/index.ts';
import { TimeBindType, TimeMgr } from '../control/TimeMgr.ts';
import { fui_dropBase } from '../view/fui/game.ts';
import { Entity, EntityNameDef } from './Entity.ts';

const STEP_MS = 16;
const START_SCALE = 0.1;

/** A coin that flies in an arc. Times in the fields are in seconds. */
export class DropBase extends Entity {
  readonly entityName = EntityNameDef.DropBase;
  private _start: Point = { x: 0, y: 0 };
  private _a = 0;
  private _vx0 = 0;
  private _vy0 = 0;
  private _t = 0;
  private _allT = 0;
  private _onLanded?: () => void;

  Init(): void {
    this.showCentred(fui_dropBase.createInstance());
    // Let taps pass through the coin. It lands on the bowl, which the player taps.
    this.touchable = false;
  }

  /** Starts the flight. `maxY` is the y of the highest point, `gravity` is in px per second squared. */
  Reset(start: Point, end: Point, maxY: number, gravity: number, onLanded?: () => void): void {
    const secondsToFall = (from: Point) => Math.sqrt(Math.abs((2 * (maxY - from.y)) / gravity));
    this._start = { x: start.x, y: start.y };
    this._a = gravity;
    this._t = 0;
    this._allT = secondsToFall(start) + secondsToFall(end);
    this._vx0 = (end.x - start.x) / this._allT;
    this._vy0 = -Math.abs(gravity) * secondsToFall(start);
    this._onLanded = onLanded;
    this.position.set(start.x, start.y);
    this.scale.set(START_SCALE);
    TimeMgr.Inst.addNativeTimer(STEP_MS, TimeBindType.Loop, this._fly, this);
  }

  private _fly(elapsed: number): void {
    this._t += elapsed / 1000;
    const t = this._t;
    if (t >= this._allT) {
      this._removeAfterLanding();
      return;
    }
    this.scale.set(Math.min(1, Math.max(START_SCALE, t / (this._allT / 4))));
    this.position.set(this._start.x + this._vx0 * t, this._start.y + this._vy0 * t + (this._a * t * t) / 2);
  }

  private _removeAfterLanding(): void {
    const onLanded = this._onLanded;
    this._onLanded = undefined;
    TimeMgr.Inst.removeNativeTimer(this._fly, this);
    this.removeFromParent();
    onLanded?.();
  }
}
