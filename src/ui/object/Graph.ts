import { Node } from '../../engine/index.ts';
import { Graphics } from '../../engine/pixi.ts';
import type { GraphData, Look } from '../package/format.ts';
import { UIObject } from './UIObject.ts';

type GraphLook = Pick<GraphData, 'shape' | 'radius' | 'color' | 'fillAlpha' | 'line' | 'blocking' | 'hole'>;

/**
 * Thin strokes that make round edges look smooth, because the renderer doesn't smooth them. `inset` is how many px a stroke
 * lies inside the edge, `cover` its opacity.
 */
const EDGE_SMOOTHING = [
  { inset: 1 / 6, cover: 2 / 3 },
  { inset: -1 / 6, cover: 1 / 3 },
];

/** A rectangle or an ellipse. It can have a hole. */
export class Graph extends UIObject {
  readonly #look: GraphLook;
  readonly #graphics = this.displayObject.addChild(new Graphics());
  #color: string | undefined;
  #hole: Graph | undefined;
  /** Invisible nodes that catch taps above, below, left and right of the hole. */
  #touchBlockers: Node[] = [];

  constructor(look: GraphLook) {
    super();
    this.#look = look;
    this.#color = look.color;
    this.displayObject.blocking = Boolean(look.blocking) && !look.hole;
  }

  get color(): string | undefined {
    return this.#color;
  }

  set color(color: string | undefined) {
    if (color === this.#color) return;
    this.#color = color;
    this.#draw();
  }

  /**
   * Cuts the shape of `hole`, a sibling, out of this graph. Taps pass through the hole. When the sibling moves, the hole
   * follows.
   */
  cutHole(hole: Graph): void {
    this.#hole = hole;
    this.#touchBlockers = Array.from({ length: 4 }, () => this.displayObject.addChild(new Node()));
    for (const blocker of this.#touchBlockers) blocker.blocking = this.#look.blocking ?? true;
    hole.on('layout', this.#draw, this);
    this.#draw();
  }

  override applyLook(look: Look): void {
    super.applyLook(look);
    this.color = look.color ?? this.color;
  }

  override currentLook(named: Look): Look {
    return { ...super.currentLook(named), color: this.color };
  }

  protected override onResize(): void {
    this.#draw();
  }

  #draw(): void {
    if (this.displayObject.destroyed) return;
    const { fillAlpha: alpha = 1, line, shape, radius } = this.#look;
    const color = this.#color;
    const graphics = this.#graphics.clear();
    if (this.width <= 0 || this.height <= 0) return;
    if (this.#hole) {
      this.#drawAround(this.#hole);
      return;
    }
    const rim = shape === 'ellipse' || radius ? EDGE_SMOOTHING : [];
    if (color) this.#addShape(graphics, 0, 0, rim.length && 1 / 3).fill({ color, alpha });
    for (const { inset, cover } of color ? rim : [])
      this.#addShape(graphics, 0, 0, inset).stroke({ color, alpha: alpha * cover, width: 1 / 3 });
    if (line) this.#addShape(graphics, 0, 0).stroke(line);
  }

  #drawAround(hole: Graph): void {
    const [left, top] = [hole.cornerX - this.cornerX, hole.cornerY - this.cornerY];
    const [right, bottom] = [left + hole.width, top + hole.height];
    const { width, height } = this;
    const sides = [
      { x: 0, y: 0, width, height: top },
      { x: 0, y: bottom, width, height: height - bottom },
      { x: 0, y: top, width: left, height: hole.height },
      { x: right, y: top, width: width - right, height: hole.height },
    ];
    this.#touchBlockers.forEach((blocker, index) => {
      blocker.touchArea = sides[index];
    });
    // The renderer cuts a hole only if the shape surrounds it. If the hole reaches the edge, make the rectangle larger.
    const [x, y] = [Math.min(0, left - 1), Math.min(0, top - 1)];
    this.#graphics
      .rect(x, y, Math.max(width, right + 1) - x, Math.max(height, bottom + 1) - y)
      .fill({ color: this.#color ?? '#000000', alpha: this.#look.fillAlpha ?? 1 });
    if (hole.width > 0 && hole.height > 0) hole.#addShape(this.#graphics, left, top).cut();
  }

  #addShape(graphics: Graphics, left: number, top: number, inset = 0): Graphics {
    const [x, y] = [left + inset, top + inset];
    const [width, height] = [this.width - 2 * inset, this.height - 2 * inset];
    const { shape, radius } = this.#look;
    if (shape === 'ellipse') return graphics.ellipse(x + width / 2, y + height / 2, width / 2, height / 2);
    return radius
      ? graphics.roundRect(x, y, width, height, radius - inset)
      : graphics.rect(x, y, width, height);
  }
}
