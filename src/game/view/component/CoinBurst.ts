import { Ease, type Point, pools, timers, tweens } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';
import { QJCommonMgr } from '../../control/game/QJCommonMgr.ts';
import { GameDef } from '../../def/GameDef.ts';
import { RewardTween } from '../../entity/RewardTween.ts';

const POOL = 'reward';
const DEFAULT_COUNT = 10;
const DEFAULT_SPREAD = 120;
const BURST_MS = 600;
const FLIGHT_MS = 500;
/** Coins burst out enlarged, so that the player notices them. */
const BURST_SCALE = 1.7;

/** Coins that burst out of a point in a scene and then fly to a target, such as the coin counter. */
export class CoinBurst {
  private readonly _flying: RewardTween[] = [];

  constructor(
    private readonly _scene: UIObject,
    private readonly _target: UIObject,
    private readonly _onArrival?: () => void,
  ) {}

  /** Starts at `from`, a point on the stage, or at the middle of the scene. Removes the coins of an earlier burst. */
  play(
    from?: Point | null,
    count = DEFAULT_COUNT,
    spread = DEFAULT_SPREAD,
    picture: string = GameDef.dollar,
  ): void {
    const { x, y } = from ?? this._scene.stageCenter();
    this.stop();
    QJCommonMgr.Inst.adScreen.delayInterstitials();
    for (let left = count > 0 ? count : DEFAULT_COUNT; left > 0; left--) {
      const coin = pools.take(POOL, RewardTween);
      coin.setUrl(GameDef.PACKAGENAME + picture);
      coin.setRandomRange(spread);
      coin.position.set(x, y);
      this._flying.push(this._scene.displayObject.addChild(coin));
      tweens.to(coin, { scaleX: BURST_SCALE, scaleY: BURST_SCALE }, BURST_MS, { ease: Ease.circOut });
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
    for (const coin of this._flying) {
      // Stop the tweens of the burst. Otherwise they would disturb the flight.
      tweens.clearAll(coin);
      tweens.to(coin, { x, y, alpha: 1 }, FLIGHT_MS);
      tweens.to(coin, { scaleX: 1, scaleY: 1 }, FLIGHT_MS, { ease: Ease.quadIn });
    }
    timers.once(FLIGHT_MS, this._arrive, this);
  }

  private _arrive(): void {
    this.stop();
    this._onArrival?.();
  }
}
