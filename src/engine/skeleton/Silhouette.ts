import { Matrix } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { Painting } from '../stage/Painting.ts';
import { paintTexture } from '../stage/paintTexture.ts';
import { clock } from '../time/clock.ts';
import type { Puppet } from './Puppet.ts';

/** Pixels for one px of the skeleton. Figures are shown about this small, and a flat shape has no details to lose. */
const RESOLUTION = 0.5;
/** For so long a frame paints silhouettes. Of a list of thirty, the others follow in the next ones. */
const PAINTING_MS_PER_FRAME = 8;

const paintingTime = { frame: 0, end: 0 };

/** A puppet's shape in one colour, painted once: its own large picture need not come to the graphics card. */
export class Silhouette extends Painting {
  static get isPaintingTimeLeft(): boolean {
    const { frame, preciseTime } = clock;
    if (frame !== paintingTime.frame)
      Object.assign(paintingTime, { frame, end: preciseTime + PAINTING_MS_PER_FRAME });
    return preciseTime < paintingTime.end;
  }

  show(puppet: Puppet, color: string, surface: Surface): void {
    const { x, y, width, height } = puppet.armature.bounds;
    const size = [width, height].map(side => Math.ceil(side * RESOLUTION)) as [number, number];
    const painted = paintTexture(surface, ...size, (pen, left, top) => {
      const base = new Matrix(RESOLUTION, 0, 0, RESOLUTION, left - x * RESOLUTION, top - y * RESOLUTION);
      puppet.paint(pen, base);
      pen.setTransform(1, 0, 0, 1, left, top);
      pen.globalCompositeOperation = 'source-in';
      pen.fillStyle = color;
      pen.fillRect(0, 0, ...size);
      pen.globalCompositeOperation = 'source-over';
    });
    this.display(painted, x, y, RESOLUTION);
  }
}
