// Views through an opening with round corners in a window, and scenery for them.
import { SIZE } from '../../landscapes/paint.ts';
import { specks } from '../../landscapes/wonders.ts';
import { type PointList, points } from '../kit/bands.ts';
import type { Tones } from '../kit/palette.ts';
import { blur, box, clipped, glow, linearGradient, newId, path, type Stop, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { filled } from './lacquer.ts';

const CORNER_RADIUS = 30;

/**
 * Draws an opening with scenery behind it. The scenery is an SVG pattern, because the renderer fails on clipped groups that
 * reach far beyond the page.
 */
export function opening(width: number, height: number, sky: readonly Stop[], scenery: string) {
  const id = newId();
  const content =
    filled(fill => box(0, 0, width, height, 0, fill), linearGradient(sky)) +
    scenery +
    blur(
      box(0, 0, width, height, CORNER_RADIUS, 'fill="none" stroke="#6b3415" stroke-width="7" opacity=".3"'),
      4,
    );
  return (
    `<defs><pattern id="${id}" width="${width}" height="${height}" patternUnits="userSpaceOnUse">${content}</pattern></defs>` +
    box(0, 0, width, height, CORNER_RADIUS, `fill="url(#${id})"`)
  );
}

/** Cuts off everything outside an opening of this size. */
export const clippedToOpening = (width: number, height: number, art: string) =>
  clipped(box(0, 0, width, height, CORNER_RADIUS), art);

/** Declares a scene for a small dialog with bad news. It takes the place of the usual prize and its golden rays. */
export const inset = (name: string, sky: readonly Stop[], scenery: () => string): Picture =>
  atScale(
    1.25,
    whole(`inset-${name}`, 552, 250, (width, height) => opening(width, height, sky, scenery()), 0),
  );

/** Draws steep peaks that stand on `y`. `spots` lists 'x height half-width'. The second tone is the mist at their feet. */
export const peaks = (spots: PointList, y: number, tones: Tones) =>
  points(spots)
    .map(([x, tall, half]) => {
      const [top, shoulder] = [y - tall, y - tall * 0.58];
      const d = [
        `M${x - half} ${y} C${x - half * 0.8} ${shoulder} ${x - half * 0.56} ${top} ${x - half * 0.1} ${top}`,
        `C${x + half * 0.26} ${top} ${x + half * 0.36} ${top + tall * 0.2} ${x + half * 0.44} ${shoulder}`,
        `C${x + half * 0.8} ${shoulder} ${x + half * 0.9} ${y - tall * 0.2} ${x + half * 1.1} ${y}Z`,
      ];
      return soft(path(d.join(' ')), tones, { depth: 10, shadeAlpha: 0.14, lightAlpha: 0.4 });
    })
    .join('');

/** Draws the sun or the moon with haze around it. */
export const orb = (x: number, y: number, radius: number, haze: string) =>
  glow(x, y, radius * 3, [
    ['#fffdf0', 0.32],
    [haze, 0.35, 0.7],
    [haze, 1, 0],
  ]);

/** Draws calm water from `top` to `bottom`, with light on its ripples. */
export const lake = (top: number, bottom: number, tones: Tones) =>
  filled(fill => box(0, top, SIZE.width, bottom - top, 0, fill), linearGradient(tones)) +
  specks(22, top + 8, bottom, (x, y, size) => box(x, y, 40 * size, 2.5, 1, 'fill="#fff" opacity=".4"')) +
  blur(box(-20, top - 8, SIZE.width + 40, 16, 0, 'fill="#fff" opacity=".55"'), 5);
