import {
  callSafely,
  clock,
  Ease,
  type EaseFunction,
  STAGE_WIDTH,
  stage,
  timers,
  tweens,
} from '../../../engine/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { fui_loadingComp } from '../fui/game.ts';

/** The x of each cloud in the curtain. */
type CloudPositions = readonly [left: number, right: number, bottom: number];
type Done = (() => void) | null;

const CLOSED_POSITIONS: CloudPositions = [-352, 3, -155];
const REOPENS_AFTER_MS = 100;
/** While the curtain is closed, its clouds move back and forth between these two poses. */
const [REST_POSE, SWOLLEN_POSE] = [
  { scaleX: 1, y: 0 },
  { scaleX: 1.12, y: -50 },
];
const DRIFT_MS = 1800;
/** If a scene has loaded within this time, it's shown without the curtain. */
const COVER_AFTER_MS = 100;

/** The curtain of clouds that hides a change of scene. It lies above everything and blocks taps until it has opened. */
export class LoadingCompent {
  private static _inst: LoadingCompent | undefined;

  static get Inst(): LoadingCompent {
    LoadingCompent._inst ??= new LoadingCompent();
    return LoadingCompent._inst;
  }

  readonly view = fui_loadingComp.createInstance();
  readonly leftTime = 1000;
  readonly rightTime = 1000;

  private readonly _clouds = [this.view.g_left, this.view.g_right, this.view.bottom];
  private _isTogether = false;
  private _isOpening = false;
  /** True if the curtain must open later: after it has closed, or after a scene has loaded. */
  private doDisperse = false;
  private _loadingScenes = 0;
  private readonly _whenClosed: (() => void)[] = [];
  private readonly _whenOpen: (() => void)[] = [];

  private constructor() {
    uiRoot.curtain = this.view;
    stage.on('resize', this._fillStage, this);
    this._fillStage();
  }

  /** True from the moment when the curtain has closed until it has opened completely. */
  get isTogether(): boolean {
    return this._isTogether;
  }

  /** Closes the curtain without an animation. */
  together(): void {
    this._placeClouds(CLOSED_POSITIONS);
    this._onClosed();
  }

  /** Closes the curtain with an animation. `callBack` runs when the curtain is closed, before it can open. */
  gatherTogether(opensAgain = false, callBack?: Done): void {
    this._placeClouds(this._openPositions);
    this._isTogether = false;
    this.doDisperse ||= opensAgain;
    if (callBack) this._whenClosed.push(callBack);
    this._move(CLOSED_POSITIONS, this.leftTime, Ease.cubicOut, () => this._onClosed());
  }

  /** Hides a loading scene behind the curtain until the promise `whole` resolves. */
  cover(whole: Promise<unknown>): void {
    const closing = clock.setTimeout(() => {
      if (this.view.onStage) return;
      this.together();
      this.disperse();
    }, COVER_AFTER_MS);
    this._loadingScenes++;
    void whole.then(() => {
      clock.clearTimeout(closing);
      this._loadingScenes--;
      if (this._isTogether && this.doDisperse) this.disperse();
    });
  }

  /** Opens the curtain, but first waits until it has closed and all scenes have loaded. `callBack` runs when it is open. */
  disperse(callBack?: Done): void {
    if (callBack) this._whenOpen.push(callBack);
    this.doDisperse = !this._isTogether || this._loadingScenes > 0;
    if (!this.doDisperse && !this._isOpening) {
      this._isOpening = true;
      timers.clear(this._keepSwaying, this);
      this._sway(REST_POSE, REST_POSE, this.rightTime);
      this._move(this._openPositions, this.rightTime, Ease.quadOut, () => this._removeOpenedCurtain());
    }
  }

  private get _openPositions(): CloudPositions {
    return [-this.view.g_left.width, STAGE_WIDTH, -this.view.bottom.width];
  }

  private _placeClouds(places: CloudPositions): void {
    this._isOpening = false;
    timers.clearAll(this);
    stage.addChild(this.view.displayObject);
    for (const [index, cloud] of this._clouds.entries()) {
      tweens.clearAll(cloud);
      cloud.x = places[index];
    }
  }

  private _move(places: CloudPositions, ms: number, ease: EaseFunction, done: () => void): void {
    for (const [index, cloud] of this._clouds.entries())
      tweens.to(cloud, { x: places[index] }, ms, {
        ease,
        done: cloud === this.view.bottom ? done : undefined,
      });
  }

  private _keepSwaying(isOut = true): void {
    if (isOut) this._sway(SWOLLEN_POSE, REST_POSE, DRIFT_MS);
    else this._sway(REST_POSE, SWOLLEN_POSE, DRIFT_MS);
    timers.once(DRIFT_MS, this._keepSwaying, this, !isOut);
  }

  private _sway(left: typeof REST_POSE, right: typeof REST_POSE, ms: number): void {
    const { leftBank, rightBank } = this.view;
    for (const [bank, pose] of [
      [leftBank, left],
      [rightBank, right],
    ] as const) {
      tweens.clearAll(bank);
      tweens.to(bank, pose, ms, { ease: Ease.sineInOut });
    }
  }

  private _onClosed(): void {
    this._isTogether = true;
    this._keepSwaying();
    if (this.doDisperse) timers.once(REOPENS_AFTER_MS, () => this.disperse(), this);
    this.doDisperse = false;
    for (const callBack of this._whenClosed.splice(0)) callSafely(callBack);
  }

  private _removeOpenedCurtain(): void {
    this.view.removeFromParent();
    this._isTogether = false;
    this._isOpening = false;
    for (const callBack of this._whenOpen.splice(0)) callSafely(callBack);
  }

  private _fillStage(): void {
    this.view.setSize(stage.width, stage.height);
  }
}
