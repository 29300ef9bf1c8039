import { clock, type Point, SkeletonTemplate, stage, tweens } from '../../../../../engine/index.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect } from '../../../component/Effect.ts';
import type { fui_comp_onerole } from '../../../fui/game.ts';

const LOAD_TIMEOUT_MS = 3500;
const LOTUS_MS = 2000;
const CRANE_APPROACH_MS = 2000;
const CRANE_FLIGHT_MS = 3000;
const RETURN_MS = 2000;
/** Enlarges the crane of the lobby, which is too small to carry the avatar. */
const CRANE_SCALE = 1.7;

/** The animal or flower that carries the avatar off the screen and, in the next landscape, back. */
export interface Ride {
  flyAway(done: () => void): void;
  carryRiderBack(done: () => void): void;
}

/** Runs `next` when the file has loaded, but also if loading fails or takes too long. */
export function whenLoadedOrLate(url: string, next: () => void): void {
  Promise.race([SkeletonTemplate.load(url), clock.wait(LOAD_TIMEOUT_MS)]).then(next, next);
}

/** The lotus rises through the top of the screen and comes down the same way. */
export class LotusRide implements Ride {
  private readonly _lotus: Effect;
  private readonly _home: number;

  constructor(private readonly _rider: fui_comp_onerole) {
    this._lotus = new Effect(_rider.rideContainer, LoadDef.Sk_lianhua);
    this._home = _rider.y;
  }

  flyAway(done: () => void): void {
    const rider = this._rider;
    this._lotus.loop();
    whenLoadedOrLate(LoadDef.Sk_lianhua, () => {
      tweens.to(
        rider,
        { y: -(rider.parent!.y + this._home + rider.height + rider.rideContainer.height) },
        LOTUS_MS,
        { done },
      );
    });
  }

  carryRiderBack(done: () => void): void {
    const land = () => {
      this._lotus.hide();
      done();
    };
    tweens.to(this._rider, { y: this._home }, RETURN_MS, { done: land });
  }
}

/** The crane comes from the lower right and carries the avatar to the upper left. */
export class CraneRide implements Ride {
  private readonly _crane: Effect;
  private readonly _home: Point;
  private readonly _underRider: Point;

  constructor(private readonly _rider: fui_comp_onerole) {
    this._crane = new Effect(_rider.rideContainer, LoadDef.Sk_n1, {
      anchor: [0.5, 0.6],
      scaleX: CRANE_SCALE,
    });
    this._home = { x: _rider.x, y: _rider.y };
    this._underRider = { x: this._crane.node.x, y: this._crane.node.y };
  }

  flyAway(done: () => void): void {
    const { node } = this._crane;
    const leave = () => tweens.to(this._rider, offscreenUpperLeftOf(this._home), CRANE_FLIGHT_MS, { done });
    const start = offscreenLowerRightOf(this._underRider);
    tweens.clearAll(node);
    node.position.set(start.x, start.y);
    this._crane.loop();
    whenLoadedOrLate(LoadDef.Sk_n1, () => {
      if (this._crane.node.loaded) tweens.to(node, this._underRider, CRANE_APPROACH_MS, { done: leave });
      else leave();
    });
  }

  carryRiderBack(done: () => void): void {
    const start = offscreenLowerRightOf(this._home);
    const land = () => {
      tweens.to(this._crane.node, offscreenUpperLeftOf(this._underRider), RETURN_MS, {
        done: () => this._crane.hide(),
      });
      done();
    };
    this._rider.setXY(start.x, start.y);
    tweens.to(this._rider, this._home, RETURN_MS, { done: land });
  }
}

function offscreenLowerRightOf({ x, y }: Point): Point {
  return { x: x + stage.width, y: y + stage.height / 2 };
}

function offscreenUpperLeftOf({ x, y }: Point): Point {
  return { x: x - stage.width, y: y - stage.height * 0.75 };
}
