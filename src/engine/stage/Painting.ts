import { Sprite, Texture } from '../pixi.ts';
import { timers } from '../time/timers.ts';
import type { Node } from './Node.ts';
import type { PaintedTexture } from './SharedPage.ts';

const RELEASE_CHECK_INTERVAL = 2000;

/** Painted pixels on the stage, which are given up once their owner is out of sight. */
export class Painting {
  readonly view = new Sprite();
  /** False when there is nothing to be seen until it has been painted anew. */
  isValid = false;

  private painted?: PaintedTexture;

  constructor(private readonly owner: Node) {}

  /** Puts the print's upper left corner at (x, y), and as many of its pixels as given into one of the owner. */
  protected display(print: PaintedTexture, x: number, y: number, density: number): void {
    const former = this.painted;
    this.painted = print;
    this.view.texture = print.texture;
    this.view.position.set(x, y);
    this.view.scale.set(1 / density);
    this.isValid = true;
    // Not before, or the page that it was alone on would have been dropped and made anew.
    former?.release();
    timers.loop(RELEASE_CHECK_INTERVAL, this.releaseIfUnseen, this);
  }

  /** Shows nothing until it is painted anew. */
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
