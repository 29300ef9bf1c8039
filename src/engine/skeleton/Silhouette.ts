import { Matrix } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { Painting } from '../stage/Painting.ts';
import { print } from '../stage/print.ts';
import { clock } from '../time/clock.ts';
import type { Puppet } from './Puppet.ts';

/** Pixels for one px of the skeleton. Figures are shown about this small, and a flat shape has no details to lose. */
const DENSITY = 0.5;
/** For so long a frame paints silhouettes. Of a list of thirty, the others follow in the next ones. */
const TURN_MS = 8;

const turn = { frame: 0, end: 0 };

/** A puppet's shape in one colour, painted once: its own large picture need not come to the graphics card. */
export class Silhouette extends Painting {
  static get mayPaint(): boolean {
    const { frame, preciseTime } = clock;
    if (frame !== turn.frame) Object.assign(turn, { frame, end: preciseTime + TURN_MS });
    return preciseTime < turn.end;
  }

  show(puppet: Puppet, color: string, surface: Surface): void {
    const { x, y, width, height } = puppet.armature.bounds;
    const size = [width, height].map(side => Math.ceil(side * DENSITY)) as [number, number];
    const painted = print(surface, ...size, (pen, left, top) => {
      const base = new Matrix(DENSITY, 0, 0, DENSITY, left - x * DENSITY, top - y * DENSITY);
      puppet.paint(pen, base);
      pen.setTransform(1, 0, 0, 1, left, top);
      pen.globalCompositeOperation = 'source-in';
      pen.fillStyle = color;
      pen.fillRect(0, 0, ...size);
      pen.globalCompositeOperation = 'source-over';
    });
    this.hang(painted, x, y, DENSITY);
  }
}
