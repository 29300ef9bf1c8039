import { clock, Node, Skeleton, timers } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

export interface EffectOptions {
  /** The point of the container on which it stands, in shares of its size; the middle, unless it is given. */
  anchor?: [x: number, y: number];
  /** From the anchor. */
  dx?: number;
  dy?: number;
  scaleX?: number;
  /** As `scaleX`, unless it is given. */
  scaleY?: number;
  rate?: number;
  /** Adds its light to what lies beneath. */
  additive?: boolean;
  /** The picture that stands in until the skeleton has loaded, and for good when it fails to. */
  placeholder?: UIObject;
}

/** The name of the clip in files that have only one. */
const DEFAULT_CLIP = 'newAnimation';
/** Once its file has been on its way for so long, nobody waits for a clip's end. */
const LOAD_TIMEOUT_MS = 4000;

/**
 * A skeleton in a container. Its file is fetched when it is first played. A `done` runs at the clip's end, and also
 * when the file can't be had or takes long, so nothing waits for it; another play or `hide` drops it.
 */
export class Effect {
  /** For moving and fading it. */
  readonly node = new Skeleton();
  private readonly _placeholder?: UIObject;
  private _hasStartedLoading = false;
  private _loadingSince = 0;
  /** The latest wish, which waits for the file. */
  private _queuedPlay?: { start(): void; done?(): void };

  private readonly _anchor: [x: number, y: number];
  /** The container's size, to which the node was placed last. */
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
    _container.on('layout', this._followContainer, this);
    node.scale.set(scaleX, scaleY);
    node.rate = rate;
    if (options.additive) node.blendMode = 'add';
    this._placeholder = options.placeholder;
  }

  /** Its file is on its way. */
  get isLoading(): boolean {
    return this._hasStartedLoading && !this.node.loaded;
  }

  /** Fetches the file ahead, for an effect that must not be late. After a failure it tries again. */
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

  /** One that loops already goes on undisturbed. */
  loop(clip: string | number = 0): void {
    this._playOnceLoaded(() => this.node.play(clip, { loop: true, restart: false }));
  }

  /** Once, and stays in its last pose. */
  play(clip: string | number = DEFAULT_CLIP, done?: () => void): void {
    this._playOnceLoaded(() => this.node.play(clip, { done }), done);
  }

  /** Once, and is gone. */
  playThenHide(done?: () => void, clip: string | number = DEFAULT_CLIP): void {
    this.play(clip, () => {
      this.node.blank = true;
      done?.();
    });
  }

  /** Flashes again and again, until `hide`. */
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

  /** For a container that outlives it. */
  destroy(): void {
    this._cancelQueuedPlay();
    this._container.off('layout', this._followContainer, this);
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
      timers.once(Math.max(0, this._loadingSince + LOAD_TIMEOUT_MS - clock.now), this._skipQueuedPlay, this);
  }

  private _cancelQueuedPlay(): void {
    timers.clearAll(this);
    this._queuedPlay = undefined;
  }

  /** Whatever has moved the node since. */
  private _followContainer(): void {
    const { width, height } = this._container;
    this.node.x += (width - this._width) * this._anchor[0];
    this.node.y += (height - this._height) * this._anchor[1];
    this._width = width;
    this._height = height;
  }

  private _onLoaded(): void {
    if (this._placeholder) this._placeholder.visible = false;
    const wish = this._queuedPlay;
    this._cancelQueuedPlay();
    if (wish) wish.start();
    else this.hide();
  }

  private _onFailed(): void {
    this._hasStartedLoading = false;
    this._skipQueuedPlay();
  }

  private _skipQueuedPlay(): void {
    const done = this._queuedPlay?.done;
    this._cancelQueuedPlay();
    done?.();
  }
}
