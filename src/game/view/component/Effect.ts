import { clock, Node, Skeleton, timers } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

export interface EffectOptions {
  /** The effect's position in its container, as shares of the container's size. Default: the middle. */
  anchor?: [x: number, y: number];
  /** Distance from the anchor, in px. */
  dx?: number;
  dy?: number;
  scaleX?: number;
  /** Default: `scaleX`. */
  scaleY?: number;
  rate?: number;
  /** Uses additive blending, which brightens everything beneath the effect. */
  additive?: boolean;
  /** Shown until the animation has loaded. Stays visible if loading fails. */
  placeholder?: UIObject;
  /**
   * If the file loads late, `play` skips the part of the clip that would be over by now. Use this for clips that run together
   * with other animations.
   */
  catchesUp?: boolean;
}

/** The clip's name in files that contain only one clip. */
const DEFAULT_CLIP = 'newAnimation';
/** If a file takes longer than this to load, `done` callbacks run without waiting for their clip. */
const LOAD_TIMEOUT_MS = 4000;

/**
 * A skeleton animation in a container. `done` runs when the clip ends, and also if its file can't be loaded in time. `hide` or
 * another play cancels `done`.
 */
export class Effect {
  /** Callers can move and fade this node. */
  readonly node = new Skeleton();
  private readonly _placeholder?: UIObject;
  private readonly _catchesUp: boolean;
  private _hasStartedLoading = false;
  private _loadingSince = 0;
  private _queuedPlay?: { start(): void; done?(): void };

  private readonly _anchor: [x: number, y: number];
  /** The container's size when the node was last positioned. */
  private _width: number;
  private _height: number;

  constructor(
    private readonly _container: UIObject | Node,
    private readonly _url: string,
    options: EffectOptions = {},
  ) {
    const { anchor = [0.5, 0.5], dx = 0, dy = 0, scaleX = 1, scaleY = scaleX, rate = 1 } = options;
    const { width, height } = _container;
    const node = (_container instanceof Node ? _container : _container.displayObject).addChild(this.node);
    node.position.set(width * anchor[0] + dx, height * anchor[1] + dy);
    this._anchor = anchor;
    this._width = width;
    this._height = height;
    _container.on('layout', this._keepAtAnchor, this);
    node.scale.set(scaleX, scaleY);
    node.rate = rate;
    if (options.additive) node.blendMode = 'add';
    this._placeholder = options.placeholder;
    this._catchesUp = options.catchesUp ?? false;
  }

  get isLoading(): boolean {
    return this._hasStartedLoading && !this.node.loaded;
  }

  /** Loads the file in advance, for an effect that must start without delay. After a failure, call this again to retry. */
  load(): void {
    if (this._hasStartedLoading) return;
    this._hasStartedLoading = true;
    this._loadingSince = clock.now;
    this.node.load(
      this._url,
      () => this._onLoaded(),
      () => this._onFailed(),
    );
  }

  loop(clip: string | number = 0): void {
    this._playOnceLoaded(() => this.node.play(clip, { loop: true, restart: false }));
  }

  /** Plays a clip once and stays in its last pose. */
  play(clip: string | number = DEFAULT_CLIP, done?: () => void): void {
    const askedAt = clock.now;
    const start = () => this.node.play(clip, { done, from: this._catchesUp ? clock.now - askedAt : 0 });
    this._playOnceLoaded(start, done);
  }

  playThenHide(done?: () => void, clip: string | number = DEFAULT_CLIP): void {
    this.play(clip, () => {
      this.node.blank = true;
      done?.();
    });
  }

  /** Plays the clip repeatedly, with a pause of `restMs` in between, until `hide` is called. */
  repeatWithPauses(restMs: number): void {
    const rest = () => {
      this.node.blank = true;
      timers.once(restMs, this.repeatWithPauses, this, restMs);
    };
    this._playOnceLoaded(() => this.node.play(DEFAULT_CLIP, { done: rest }));
  }

  hide(): void {
    this._cancelQueuedPlay();
    this.node.stop();
    this.node.visible = false;
  }

  /** Needed only if the container outlives the effect. */
  destroy(): void {
    this._cancelQueuedPlay();
    this._container.off('layout', this._keepAtAnchor, this);
    this.node.destroy();
  }

  private _playOnceLoaded(start: () => void, done?: () => void): void {
    this._cancelQueuedPlay();
    this.node.visible = true;
    this.node.blank = false;
    if (this.node.loaded) {
      start();
      return;
    }
    this._queuedPlay = { start, done };
    this.load();
    if (this._queuedPlay?.done)
      timers.once(
        Math.max(0, this._loadingSince + LOAD_TIMEOUT_MS - clock.now),
        this._finishWithoutPlaying,
        this,
      );
  }

  private _cancelQueuedPlay(): void {
    timers.clearAll(this);
    this._queuedPlay = undefined;
  }

  private _keepAtAnchor(): void {
    const { width, height } = this._container;
    this.node.x += (width - this._width) * this._anchor[0];
    this.node.y += (height - this._height) * this._anchor[1];
    this._width = width;
    this._height = height;
  }

  private _onLoaded(): void {
    if (this._placeholder) this._placeholder.visible = false;
    const queued = this._queuedPlay;
    this._cancelQueuedPlay();
    if (queued) queued.start();
    else this.hide();
  }

  private _onFailed(): void {
    this._hasStartedLoading = false;
    this._finishWithoutPlaying();
  }

  private _finishWithoutPlaying(): void {
    const done = this._queuedPlay?.done;
    this._cancelQueuedPlay();
    done?.();
  }
}
