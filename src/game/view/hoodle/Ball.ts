import { MathUtils } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import type { Loader } from '../../../ui/index.ts';
import { GameDef } from '../../def/GameDef.ts';
import type { Element, Flight, Touched } from './Flight.ts';
import { TICK } from './measures.ts';

const SKINS = 5;

type Pose = Pick<Flight, 'x' | 'y' | 'rotation'>;

/** Shows a flight. The physics takes one step for each tick of the clock, however long the frames are. */
export class Ball {
  private _flight?: Flight;
  /** Where the ball was a step ago. */
  private _before: Pose;
  /** ms that have passed since the last step. */
  private _spare = 0;

  constructor(
    private readonly _view: Loader,
    private readonly _start: Element,
    private readonly _onCollide: (touched: Touched, flight: Flight) => void,
    private readonly _onRest: (flight: Flight) => void,
  ) {
    this._before = _start;
  }

  fly(flight: Flight): void {
    this._flight = flight;
    this._before = this._start;
    this._spare = 0;
    this._show(this._start, 1);
    timers.frameLoop(1, this._update, this);
  }

  /** Ends the flight where it is, as if it had come to rest. */
  halt(): void {
    const flight = this._flight;
    if (!flight) return;
    this._stop();
    this._show(flight, 1);
    this._onRest(flight);
  }

  /** Back on the plunger, in another colour. A flight is dropped. */
  reset(): void {
    this._stop();
    this._show(this._start, 1);
    this._view.url = `${GameDef.PACKAGENAME}dzt_qiu${MathUtils.randomBetween_Int(1, SKINS + 1)}`;
  }

  private _update(elapsed: number): void {
    const flight = this._flight!;
    for (this._spare += elapsed; this._spare >= TICK && !flight.isOver; this._spare -= TICK) {
      this._before = { x: flight.x, y: flight.y, rotation: flight.rotation };
      for (const touched of flight.step()) this._onCollide(touched, flight);
    }
    if (flight.isOver) this.halt();
    // Frames and ticks don't keep step; between two of them the ball would stutter.
    else this._show(flight, this._spare / TICK);
  }

  private _show(pose: Pose, share: number): void {
    const between = (field: keyof Pose) => pose[field] + (this._before[field] - pose[field]) * (1 - share);
    this._view.setXY(between('x'), between('y'));
    this._view.rotation = between('rotation');
  }

  private _stop(): void {
    this._flight = undefined;
    timers.clear(this._update, this);
  }
}
