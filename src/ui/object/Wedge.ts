import { Container, Graphics, Matrix } from '../../engine/pixi.ts';

const QUARTERS = 4;
const stretch = new Matrix();

/**
 * A share of a disc, clockwise from the top, for a mask. Its triangles are stretched and never drawn anew: a new
 * shape in every frame would make the renderer sort the whole stage again.
 */
export class Wedge extends Container<Graphics> {
  constructor() {
    super();
    for (let quarter = 0; quarter < QUARTERS; quarter++)
      this.addChild(new Graphics().poly([0, 0, 1, 0, 0, 1]).fill(0xffffff));
  }

  /** Around the middle of a box, and beyond its corners. */
  spread(width: number, height: number, share: number): void {
    const reach = width + height;
    const spoke = (quarters: number) => {
      const angle = Math.min(quarters / QUARTERS, share) * 2 * Math.PI;
      return [Math.sin(angle) * reach, -Math.cos(angle) * reach] as const;
    };
    for (const [quarter, triangle] of this.children.entries())
      triangle.setFromMatrix(stretch.set(...spoke(quarter), ...spoke(quarter + 1), width / 2, height / 2));
  }
}
