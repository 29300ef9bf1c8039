import { Ease, type Point, pools, timers, tweens } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';
import { GameDef } from '../../def/GameDef.ts';
import { RewardTween } from '../../entity/RewardTween.ts';

const POOL = 'reward';
const USUAL_COUNT = 10;
const USUAL_SPREAD = 120;
const BURST_MS = 600;
const FLIGHT_MS = 500;
/** Coins swell as they set off, so that the eye follows them, and shrink into the counter. */
const [FLYING_SCALE, LANDING_SCALE] = [1.7, 1];
const SWELLING_MS = 140;

/** Coins that burst out of a point of a scene and then fly into its counter. */
export class CoinBurst {
  private readonly _flying: RewardTween[] = [];

  constructor(
    private readonly _scene: UIObject,
    private readonly _target: UIObject,
    private readonly _arrived?: () => void,
  ) {}

  /** From a point of the stage, or from its middle. A new burst ends the one before. */
  play(
    from?: Point | null,
    count = USUAL_COUNT,
    spread = USUAL_SPREAD,
    picture: string = GameDef.dollar,
  ): void {
    const { x, y } = from ?? this._scene.stageCenter();
    this.stop();
    for (let left = count > 0 ? count : USUAL_COUNT; left > 0; left--) {
      const coin = pools.take(POOL, RewardTween);
      coin.setUrl(GameDef.PACKAGENAME + picture);
      coin.setRandomRange(spread);
      coin.position.set(x, y);
      this._flying.push(this._scene.displayObject.addChild(coin));
    }
    timers.once(BURST_MS, this._fly, this);
  }

  stop(): void {
    timers.clearAll(this);
    for (const coin of this._flying.splice(0)) {
      coin.removeFromParent();
      pools.give(POOL, coin);
    }
  }

  private _fly(): void {
    const { x, y } = this._target.stageCenter();
    const scaled = (scale: number) => ({ scaleX: scale, scaleY: scale });
    for (const coin of this._flying) {
      // What is left of the burst would pull against the flight.
      tweens.clearAll(coin);
      tweens.to(coin, { x, y }, FLIGHT_MS);
      tweens.to(coin, { ...scaled(FLYING_SCALE), alpha: 1 }, SWELLING_MS);
      tweens.to(coin, scaled(LANDING_SCALE), FLIGHT_MS - SWELLING_MS, {
        delay: SWELLING_MS,
        ease: Ease.quadIn,
      });
    }
    timers.once(FLIGHT_MS, this._arrive, this);
  }

  private _arrive(): void {
    this.stop();
    this._arrived?.();
  }
}
