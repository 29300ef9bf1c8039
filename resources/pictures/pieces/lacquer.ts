// Red and gold lacquer for the pinball's cabinet and the quiz's court, which are both 720 px wide.
import { box, group, linearGradient, type Paint, path, shadow, soft } from '../kit/soft.ts';
import { metal } from './treasures.ts';

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Returns the SVG attributes for a line with round ends. */
export const roundStroke = (colour: string, width: number) =>
  `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;

/** Draws `art` twice: as it is, and mirrored on the other half of the stage. */
export const mirroredOnStage = (art: string) => art + group(art, 'translate(720 0) scale(-1 1)');

/** Makes a gradient from the left to the right edge of a shape, for example for pipes. */
export function horizontalGradient(stops: string[]): Paint {
  const paint = linearGradient(stops);
  return { ...paint, def: paint.def.replace('x2="0" y2="1"', 'x2="1" y2="0"') };
}

export const filled = (shape: (fill: string) => string, paint: Paint) =>
  paint.def + shape(`fill="${paint.fill}"`);

const LUCKY_CLOUD =
  'M-52 16 C-74 16 -74 -12 -52 -12 C-52 -34 -24 -38 -14 -24 C-6 -46 30 -44 32 -18 C54 -24 62 2 48 10 C62 10 76 12 92 22 C60 28 20 28 -10 24 C-26 30 -46 28 -52 16Z';
const CURLS =
  'M-52 -12 C-36 -12 -34 8 -47 6 M-14 -24 C-24 -6 -4 8 8 -2 C16 -10 6 -20 -1 -13 M32 -18 C22 -12 24 4 36 2';
export const goldCloud = (x: number, y: number, size: number, turn = 0) =>
  group(
    shadow(metal(path(LUCKY_CLOUD), 'gold', 7) + path(CURLS, `${roundStroke('#d9760f', 3.5)} opacity=".8"`), {
      down: 4,
      spread: 3,
      colour: '#4a0418',
      alpha: 0.55,
    }),
    `translate(${x} ${y}) rotate(${turn}) scale(${size})`,
  );

/** Draws a blue name board in a gold frame. */
export const plaque = (width: number, height: number) =>
  shadow(
    metal(box(0, 0, width, height, 16), 'gold', 5) +
      soft(box(7, 7, width - 14, height - 14, 10), ['#2f5fc4', '#1c2a7a'], {
        depth: 5,
        from: [-1, 1],
        lightAlpha: 0.2,
      }),
    { colour: '#0d0830', alpha: 0.55 },
  );
