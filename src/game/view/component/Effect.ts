import { clock, Node, Skeleton, timers } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

export interface EffectLook {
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
  still?: UIObject;
}

/** The name of the clip in files that have only one. */
const ONLY_CLIP = 'newAnimation';
/** Once its file has been on its way for so long, nobody waits for a clip's end. */
const PATIENCE_MS = 4000;

/**
 * A skeleton in a container. Its file is fetched when it is first played. A `done` runs at the clip's end, and also
 * when the file can't be had or takes long, so nothing waits for it; another play or `hide` drops it.
 */
export class Effect {
  /** For moving and fading it. */
  readonly node = new Skeleton();
  private readonly _still?: UIObject;
  private _isAsked = false;
  private _askedAt = 0;
  /** The latest wish, which waits for the file. */
  private _wish?: { start(): void; done?(): void };

  private readonly _anchor: [x: number, y: number];
  /** The container's size, to which the node was placed last. */
  private _width: number;
  private _height: number;

  constructor(
    private readonly _container: UIObject | Node,
    private readonly _url: string,
    look: EffectLook = {},
  ) {
    const { anchor = [0.5, 0.5], dx = 0, dy = 0, scaleX = 1, scaleY = scaleX, rate = 1 } = look;
    const { width, height } = _container;
    const node = (_container instanceof Node ? _container : _container.displayObject).addChild(this.node);
    node.position.set(width * anchor[0] + dx, height * anchor[1] + dy);
    this._anchor = anchor;
    this._width = width;
    this._height = height;
    _container.on('layout', this._followContainer, this);
    node.scale.set(scaleX, scaleY);
    node.rate = rate;
    if (look.additive) node.blendMode = 'add';
    this._still = look.still;
  }

  /** Its file is on its way. */
  get isLoading(): boolean {
    return this._isAsked && !this.node.loaded;
  }

  /** Fetches the file ahead, for an effect that must not be late. After a failure it tries again. */
  load(): void {
    if (this._isAsked) return;
    this._isAsked = true;
    this._askedAt = clock.now;
    this.node.load(
      this._url,
      () => this._onLoaded(),
      () => this._onFailed(),
    );
  }

  /** One that loops already goes on undisturbed. */
  loop(clip: string | number = 0): void {
    this._show(() => this.node.play(clip, { loop: true, restart: false }));
  }

  /** Once, and stays in its last pose. */
  play(clip: string | number = ONLY_CLIP, done?: () => void): void {
    this._show(() => this.node.play(clip, { done }), done);
  }

  /** Once, and is gone. */
  flash(done?: () => void, clip: string | number = ONLY_CLIP): void {
    this.play(clip, () => {
      this.node.blank = true;
      done?.();
    });
  }

  /** Flashes again and again, until `hide`. */
  repeat(restMs: number): void {
    const rest = () => {
      this.node.blank = true;
      timers.once(restMs, this.repeat, this, restMs);
    };
    this._show(() => this.node.play(ONLY_CLIP, { done: rest }));
  }

  hide(): void {
    this._forget();
    this.node.stop();
    this.node.visible = false;
  }

  /** For a container that outlives it. */
  destroy(): void {
    this._forget();
    this._container.off('layout', this._followContainer, this);
    this.node.destroy();
  }

  private _show(start: () => void, done?: () => void): void {
    this._forget();
    this.node.visible = true;
    this.node.blank = false;
    if (this.node.loaded) {
      start();
      return;
    }
    this._wish = { start, done };
    this.load();
    if (this._wish?.done)
      timers.once(Math.max(0, this._askedAt + PATIENCE_MS - clock.now), this._giveUp, this);
  }

  private _forget(): void {
    timers.clearAll(this);
    this._wish = undefined;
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
    if (this._still) this._still.visible = false;
    const wish = this._wish;
    this._forget();
    if (wish) wish.start();
    else this.hide();
  }

  private _onFailed(): void {
    this._isAsked = false;
    this._giveUp();
  }

  private _giveUp(): void {
    const done = this._wish?.done;
    this._forget();
    done?.();
  }
}
