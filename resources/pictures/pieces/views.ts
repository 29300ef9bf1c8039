// Landscapes in the openings of windows, with space for a figure.
import { tree } from '../../landscapes/plants.ts';
import { cloud, pine } from '../../landscapes/props.ts';
import { points } from '../kit/bands.ts';
import type { Tones } from '../kit/palette.ts';
import { glow, oval, soft } from '../kit/soft.ts';
import { opening, peaks } from './opening.ts';

export interface Scenery {
  sky: Tones;
  peaks: Tones;
  ground: Tones;
  /** Colour of the light behind the figure. Default: daylight. */
  light?: string;
  /** Draws the things on both sides, such as trees. `y` is the height of the ground. */
  near(width: number, y: number): string;
}

const GROUND_HEIGHT = 84;
/** Peaks as 'x height half-width', in shares of the view's size. */
const PEAKS = '0.3 0.4 0.1, 0.72 0.46 0.1, 0.06 0.68 0.13, 0.92 0.62 0.14';
const BLOOM = ['#ffeef5', '#ff9cc4', '#c2357f'];

export const MORNING: Scenery = {
  sky: ['#8fd0f4', '#dcf2f2', '#fff0d9'],
  peaks: ['#7fc4c4', '#e2f2ea'],
  ground: ['#d6f5a8', '#5fc49c'],
  near: (width, y) => pine(26, y + 20, 0.56) + pine(width - 14, y + 20, 0.44, -1),
};
export const EVENING: Scenery = {
  sky: ['#5a4fc0', '#b49cec', '#ffd9d0'],
  peaks: ['#7a6cd0', '#ecd0e8'],
  ground: ['#ffffff', '#cdc2f5'],
  near: (width, y) => cloud(40, y + 10, 0.8) + cloud(width - 50, y + 18, 0.7),
};
export const SPRING: Scenery = {
  sky: ['#ffc4dc', '#ffe9ec', '#fff6e0'],
  peaks: ['#e2a8d0', '#fff0ea'],
  ground: ['#e6f7c0', '#8fd4a8'],
  near: (width, y) => tree(20, y + 24, 0.8, 1, BLOOM) + tree(width - 6, y + 24, 0.66, -1, BLOOM),
};

export function view({ sky, peaks: rock, ground, light = '#fffdf0', near }: Scenery, w: number, h: number) {
  const y = h - GROUND_HEIGHT;
  const hills = points(PEAKS).map(([share, tall, wide]) => [share * w, tall * h * 0.75 + 52, wide * w]);
  const scenery =
    glow(w / 2, h * 0.46, h * 0.5, [
      [light, 0, 0.95],
      [light, 0.6, 0.5],
      [light, 1, 0],
    ]) +
    peaks(hills, y + 30, rock) +
    soft(oval(w / 2, h + 20, w * 0.8, GROUND_HEIGHT + 26), ground, { depth: 10, shadeAlpha: 0.2 }) +
    near(w, y);
  return opening(w, h, sky, scenery);
}
