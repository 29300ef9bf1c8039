import { Sprite, Texture } from '../pixi.ts';
import { timers } from '../time/timers.ts';
import type { Node } from './Node.ts';
import type { PaintedTexture } from './SharedTexture.ts';

const RELEASE_CHECK_INTERVAL = 2000;

/** Shows a painted texture. Frees the texture when the owner is no longer visible. */
export class Painting {
  readonly view = new Sprite();
  /** False while there is no painted texture, so that it must be painted again. */
  isValid = false;

  private painted?: PaintedTexture;

  constructor(private readonly owner: Node) {}

  /**
   * Shows a painted texture with its upper left corner at (x, y). `density` is the number of painted pixels for one pixel of
   * the owner.
   */
  protected display(painted: PaintedTexture, x: number, y: number, density: number): void {
    const former = this.painted;
    this.painted = painted;
    this.view.texture = painted.texture;
    this.view.position.set(x, y);
    this.view.scale.set(1 / density);
    this.isValid = true;
    // Release the old picture only after the new one is painted. They can share one `SharedTexture`, which would be unloaded if
    // it became empty in between.
    former?.release();
    timers.loop(RELEASE_CHECK_INTERVAL, this.releaseIfUnseen, this);
  }

  release(): void {
    this.isValid = false;
    timers.clearAll(this);
    if (!this.view.destroyed) this.view.texture = Texture.EMPTY;
    this.painted?.release();
    this.painted = undefined;
  }

  private releaseIfUnseen(): void {
    if (!this.owner.shown || this.view.destroyed) this.release();
  }
}
