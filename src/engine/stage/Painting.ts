import { Sprite, Texture } from '../pixi.ts';
import { timers } from '../time/timers.ts';
import type { Node } from './Node.ts';
import type { Print } from './SharedPage.ts';

const RELEASE_CHECK_INTERVAL = 2000;

/** Painted pixels on the stage, which are given up once their owner is out of sight. */
export class Painting {
  readonly view = new Sprite();
  /** False when there is nothing to be seen until it has been painted anew. */
  intact = false;

  private print?: Print;

  constructor(private readonly owner: Node) {}

  /** Puts the print's upper left corner at (x, y), and as many of its pixels as given into one of the owner. */
  protected hang(print: Print, x: number, y: number, density: number): void {
    const former = this.print;
    this.print = print;
    this.view.texture = print.texture;
    this.view.position.set(x, y);
    this.view.scale.set(1 / density);
    this.intact = true;
    // Not before, or the page that it was alone on would have been dropped and made anew.
    former?.giveBack();
    timers.loop(RELEASE_CHECK_INTERVAL, this.releaseIfUnseen, this);
  }

  /** Shows nothing until it is painted anew. */
  release(): void {
    this.intact = false;
    timers.clearAll(this);
    if (!this.view.destroyed) this.view.texture = Texture.EMPTY;
    this.print?.giveBack();
    this.print = undefined;
  }

  private releaseIfUnseen(): void {
    if (!this.owner.shown || this.view.destroyed) this.release();
  }
}
