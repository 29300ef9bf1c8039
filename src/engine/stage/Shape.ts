import { Graphics } from '../pixi.ts';
import type { Point } from './geometry.ts';
import { Node } from './Node.ts';

export interface ShapeLook {
  /** "#rrggbb", "rgba(…)" or a number. */
  fill?: string | number;
  /** The opacity of the fill, from 0 to 1. */
  alpha?: number;
  border?: string | number;
  borderWidth?: number;
  radius?: number;
}

/** Draws rectangles and lines. Drawing doesn't change the node's size: set a size if the shape has to receive touches. */
export class Shape extends Node {
  private readonly graphics = this.addChild(new Graphics());

  clear(): this {
    this.graphics.clear();
    return this;
  }

  drawRect(x: number, y: number, width: number, height: number, look: ShapeLook): this {
    const { fill, alpha = 1, border, borderWidth = 1, radius } = look;
    if (radius) this.graphics.roundRect(x, y, width, height, radius);
    else this.graphics.rect(x, y, width, height);
    if (fill !== undefined) this.graphics.fill({ color: fill, alpha });
    if (border !== undefined) this.graphics.stroke({ color: border, width: borderWidth });
    return this;
  }

  drawLine(from: Point, to: Point, color: string | number, width = 1): this {
    this.graphics.moveTo(from.x, from.y).lineTo(to.x, to.y).stroke({ color, width });
    return this;
  }
}
