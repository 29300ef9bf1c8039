import { Skeleton } from '../../../engine/index.ts';
import type { UIObject } from '../../../ui/index.ts';

export interface EffectLook {
  /** From the middle of the container. */
  dx?: number;
  dy?: number;
  scaleX?: number;
  /** As `scaleX`, unless it is given. */
  scaleY?: number;
  rate?: number;
  /** The picture that stands in until the skeleton has loaded, and for good when it fails to. */
  still?: UIObject;
}

/** A skeleton in a container of the lobby. Its file is fetched when it is first played. */
export class Effect {
  private readonly _player = new Skeleton();
  private readonly _still?: UIObject;
  private _isFetched = false;
  /** The latest wish, which waits for the file. */
  private _start?: () => void;

  constructor(
    container: UIObject,
    private readonly _url: string,
    { dx = 0, dy = 0, scaleX = 1, scaleY = scaleX, rate = 1, still }: EffectLook = {},
  ) {
    const player = container.displayObject.addChild(this._player);
    player.position.set(container.width / 2 + dx, container.height / 2 + dy);
    player.scale.set(scaleX, scaleY);
    player.rate = rate;
    this._still = still;
  }

  /** One that loops already goes on undisturbed. */
  loop(animation: string | number = 0): void {
    this._show(() => this._player.play(animation, { loop: true, restart: false }));
  }

  /** Once, and stays in its last pose. */
  play(animation: string): void {
    this._show(() => this._player.play(animation));
  }

  /** Once, and is gone. */
  flash(done?: () => void): void {
    const end = () => {
      this.hide();
      done?.();
    };
    this._show(() => this._player.play('newAnimation', { done: end }));
  }

  hide(): void {
    this._start = undefined;
    this._player.stop();
    this._player.visible = false;
  }

  private _show(start: () => void): void {
    this._start = start;
    this._player.visible = true;
    if (this._player.loaded) start();
    else if (!this._isFetched) this._player.load(this._url, () => this._onLoaded());
    this._isFetched = true;
  }

  private _onLoaded(): void {
    if (this._still) this._still.visible = false;
    if (this._start) this._start();
    else this.hide();
  }
}
