import { Matrix } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { Painting } from '../stage/Painting.ts';
import { paintTexture } from '../stage/paintTexture.ts';
import { clock } from '../time/clock.ts';
import type { Puppet } from './Puppet.ts';

/**
 * How many pixels are painted for one pixel of the skeleton. Half is enough, because silhouettes are shown small and have no
 * details.
 */
const RESOLUTION = 0.5;
/** How much time the painting of silhouettes can take in one frame, so that a long list of them doesn't freeze the game. */
const PAINTING_MS_PER_FRAME = 8;

const paintingTime = { frame: 0, end: 0 };

/** The shape of a figure in one colour. It is painted once, so the figure's large picture isn't needed on the graphics card. */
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
