import { MathUtils } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import type { Loader } from '../../../ui/index.ts';
import { GameDef } from '../../def/GameDef.ts';
import { PHYSICS_STEP_MS } from './constants.ts';
import type { BoardElement, Flight, Touched } from './Flight.ts';

const SKIN_COUNT = 5;

type Pose = Pick<Flight, 'x' | 'y' | 'rotation'>;

/** Moves the ball on the screen along a `Flight`. */
export class Ball {
  private _flight?: Flight;
  /** The ball's pose before the latest physics step. */
  private _previousPose: Pose;
  private _sinceStepMs = 0;

  constructor(
    private readonly _view: Loader,
    private readonly _startPose: BoardElement,
    private readonly _onCollide: (touched: Touched, flight: Flight) => void,
    private readonly _onRest: (flight: Flight) => void,
  ) {
    this._previousPose = _startPose;
  }

  fly(flight: Flight): void {
    this._flight = flight;
    this._previousPose = this._startPose;
    this._sinceStepMs = 0;
    this._showPose(this._startPose, 1);
    timers.frameLoop(1, this._update, this);
  }

  /** Ends the flight where the ball is, as if it had come to rest. */
  finishFlight(): void {
    const flight = this._flight;
    if (!flight) return;
    this._stop();
    this._showPose(flight, 1);
    this._onRest(flight);
  }

  /** Puts the ball back on the plunger, in a random color. Cancels a flight under way. */
  reset(): void {
    this._stop();
    this._showPose(this._startPose, 1);
    this._view.url = `${GameDef.PACKAGENAME}dzt_qiu${MathUtils.randomBetween_Int(1, SKIN_COUNT + 1)}`;
  }

  private _update(elapsed: number): void {
    const flight = this._flight!;
    for (
      this._sinceStepMs += elapsed;
      this._sinceStepMs >= PHYSICS_STEP_MS && !flight.isOver;
      this._sinceStepMs -= PHYSICS_STEP_MS
    ) {
      this._previousPose = { x: flight.x, y: flight.y, rotation: flight.rotation };
      for (const touched of flight.step()) this._onCollide(touched, flight);
    }
    if (flight.isOver) this.finishFlight();
    // Show a pose between two physics steps. Otherwise the ball would stutter.
    else this._showPose(flight, this._sinceStepMs / PHYSICS_STEP_MS);
  }

  private _showPose(pose: Pose, share: number): void {
    const between = (field: keyof Pose) =>
      pose[field] + (this._previousPose[field] - pose[field]) * (1 - share);
    this._view.setXY(between('x'), between('y'));
    this._view.rotation = between('rotation');
  }

  private _stop(): void {
    this._flight = undefined;
    timers.clear(this._update, this);
  }
}
