import { Graphics } from '../pixi.ts';
import { Node } from './Node.ts';

/** Shows of its `content`, and lets the finger reach, only what lies inside its own size. */
export class Clip extends Node {
  readonly content = new Node();
  private readonly window = new Graphics().rect(0, 0, 1, 1).fill(0xffffff);

  constructor() {
    super();
    this.addChild(this.content, this.window);
    this.content.mask = this.window;
    this.onResize();
  }

  protected override onResize(): void {
    if (!this.destroyed) this.window.scale.set(this.width, this.height);
  }
}
