import { MathUtils, trace } from '../../../com/index.ts';
import { Ease, Node, Skeleton, timers, tweens } from '../../../engine/index.ts';
import { ConfigMgr } from '../../control/ConfigMgr.ts';
import { TurtleMgr } from '../../control/game/TurtleMgr.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import type { TurtlesBaseSettingRow } from '../../model/confvo/miniGameRows.ts';
import { FLOOR_COUNT } from './award.ts';

export enum Def_TurtleAniName {
  Fear = 'fear',
  Happy = 'happy',
  Pain = 'pain',
  Terrified = 'terrified',
  Usual = 'usual',
  Weep = 'weep',
  Shock = 'shock',
}

/** The body's share of the skeleton's height. The rest is empty space above the shell. */
const BODY_HEIGHT_SHARE = 0.8;
const TOP_TURTLE_SKELETON_Y_SHARE = 1.1;
const ANIMATION_RATE = 0.8;
const GUIDED_FLOOR = 2;

export class Turtle extends Node {
  private readonly _turtleSke = this.addChild(new Skeleton());
  private _config!: TurtlesBaseSettingRow;
  private _hasStartedLoading = false;

  /** Floor 1 is the base of the tower. */
  constructor(private readonly _floor: number) {
    super();
    this.touchable = false;
    this._turtleSke.rate = ANIMATION_RATE;
  }

  get isLoaded(): boolean {
    return this._turtleSke.loaded;
  }

  /** Loads the animation. If this fails, it's retried automatically. */
  load(): void {
    if (this._hasStartedLoading) return;
    this._hasStartedLoading = true;
    this._turtleSke.load(`${LoadDef.GAME_animation}g${this._floor}.sk`, () => this._onLoaded());
  }

  /**
   * Prepares the turtle for a game. The turtle at the base of the tower stands still. The others pulse until a tap drops them.
   */
  reset(difficulty: number): void {
    this._config = ConfigMgr.Inst.GetTurtlesBaseSettingConfigList().find(
      row => row.Difficulty === difficulty && row.TurtleID === this._floor,
    )!;
    trace(`当前难度： ${difficulty}当前缩放比： ${this._config.BaseScale}`);
    this.rest();
    this.scale.set(1);
    if (this.isLoaded) this._startAnimation();
    else this.load();
  }

  playMotion(name: Def_TurtleAniName, loop: boolean, done?: () => void): void {
    timers.clearAll(this);
    this._turtleSke.play(name, { loop, done });
  }

  /** Plays the shock when the impact reaches this turtle, then loops the animation for `mood`. */
  takeBlow(afterMs: number, mood: Def_TurtleAniName): void {
    const squash = () => this.playMotion(Def_TurtleAniName.Shock, false, () => this.playMotion(mood, true));
    if (afterMs > 0) timers.once(afterMs, squash, this);
    else squash();
  }

  /** Stops the pulsing, and keeps the current scale. */
  stopTween(): void {
    tweens.clearAll(this);
  }

  stopAni(): void {
    timers.clearAll(this);
    this._turtleSke.stop();
  }

  rest(): void {
    this.stopTween();
    this.stopAni();
  }

  private _onLoaded(): void {
    if (this.onStage) this._startAnimation();
    else this.rest();
  }

  private _startAnimation(): void {
    this._setSprite();
    if (this._floor === 1) {
      this.playMotion(Def_TurtleAniName.Usual, true);
      return;
    }
    this._loopOneRandomMood();
    this._shrink();
    if (this._floor === GUIDED_FLOOR && TurtleMgr.Inst.isGuided)
      tweens.to(this, { scaleX: 0.9, scaleY: 0.9 }, 300, { ease: Ease.sineIn });
  }

  private _setSprite(): void {
    const skeleton = this._turtleSke;
    const { BaseScale } = this._config;
    const { width, height } = skeleton.localBounds();
    this.setSize(width * BaseScale, height * BaseScale * BODY_HEIGHT_SHARE);
    this.pivot.set(this.width / 2, this.height / 2);
    skeleton.scale.set(BaseScale);
    skeleton.position.set(
      this.width / 2,
      this.height * (this._floor === FLOOR_COUNT ? TOP_TURTLE_SKELETON_Y_SHARE : 1),
    );
  }

  private _loopOneRandomMood(): void {
    this.playMotion(Math.random() < 0.5 ? Def_TurtleAniName.Fear : Def_TurtleAniName.Usual, true);
  }

  private _shrink(): void {
    this._pulseTo(MathUtils.weightByArray(this._config.ScaleFloor), Ease.sineIn, () => this._enlarge());
  }

  private _enlarge(): void {
    this._loopOneRandomMood();
    this._pulseTo(MathUtils.weightByArray(this._config.ScaleCeil), Ease.sineOut, () => this._shrink());
  }

  private _pulseTo(scale: number, ease: (share: number) => number, done: () => void): void {
    const { ScaleTime, ScaleRound } = this._config;
    const ms = (ScaleTime / ScaleRound) * Math.abs(scale - this.scaleX);
    tweens.to(this, { scaleX: scale, scaleY: scale }, ms, { ease, done });
  }
}
