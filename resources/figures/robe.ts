// The sitting body: crossed legs, torso, collar, belt and sashes. x 0 is the middle of the body, and the lap ends at y 452.
import {
  bothSides,
  fold,
  type Point,
  type PointList,
  pathOnSide,
  points,
  pointsOnSide,
  type Side,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { blur, clippedToPath, group, oval, path, type Shading, soft } from '../pictures/kit/soft.ts';
import { SKIN } from './face.ts';
import type { Person } from './person.ts';

export const cloth = (d: string, tones: Tones, depth = 12, more: Shading = {}) =>
  soft(path(d), [tones[0], tones[1], tones[2]], {
    depth,
    shade: tones[3] ?? tones[2],
    shadeAlpha: 0.55,
    lightAlpha: 0.55,
    ...more,
  });
export const band = (way: PointList, widths: number[], tones: Tones, depth = 4) =>
  cloth(taperedBand(way, widths), tones, depth);
/** Draws a row of pearls along an edge, as a dotted line. */
export const beads = (way: readonly Point[], colour: string) =>
  path(
    `M${way.map(point => point.join(' ')).join(' L')}`,
    `fill="none" stroke="${colour}" stroke-width="3.2" stroke-linecap="round" stroke-dasharray="0 8"`,
  );

const LAP =
  'M-150 450 C-192 444 -190 402 -148 390 C-100 374 100 374 148 390 C190 402 192 444 150 450 C92 468 -92 468 -150 450Z';
const SHIN =
  'M-156 432 C-120 398 -40 396 40 408 C96 416 140 424 150 436 C150 452 100 456 40 457 C-40 462 -130 458 -156 432Z';
function legs({ robe, trim }: Person) {
  const hem = '-186 414, -174 440, -120 455, 0 461, 120 455, 174 440, 186 414';
  return (
    cloth(LAP, robe, 14) +
    clippedToPath(
      LAP,
      fold('-150 400, -120 422, -60 436', 12, robe[2]) + fold('150 400, 124 424, 70 440', 12, robe[2]),
    ) +
    cloth(SHIN, robe, 11) +
    clippedToPath(
      SHIN,
      ['-120 436, -60 414, 0 412', '-70 450, 0 432, 60 432', '60 446, 100 434, 134 438']
        .map(p => fold(p, 8, robe[2]))
        .join(''),
    ) +
    clippedToPath(LAP, band(hem, [2, 12, 13, 13, 13, 12, 2], trim, 4))
  );
}

const TORSO =
  'M0 234 C-32 236 -64 242 -76 262 C-88 290 -78 326 -76 352 C-76 380 -84 396 -88 412 L88 412 C84 396 76 380 76 352 C78 326 88 290 76 262 C64 242 32 236 0 234Z';
/**
 * Draws the crossed collar. The wearer's left side lies on top, so the long lapel runs from the upper right to the lower left
 * of the picture.
 */
function collars({ robe, trim, inner }: Person) {
  const under = '-37 234, -30 266, -6 302, 34 340';
  const over = '37 234, 30 266, 4 304, -46 352';
  const shift = (list: PointList, dx: number, dy: number) => points(list).map(([x, y]) => [x + dx, y + dy]);
  const panel = 'M44 234 C38 270 8 310 -50 352 L78 352 L80 262 Z';
  return clippedToPath(
    TORSO,
    band(shift(under, 7, -4), [15, 15, 15, 15], inner) +
      band(shift(under, -5, 2), [12, 14, 14, 13], trim) +
      cloth(panel, robe, 6, { lightAlpha: 0 }) +
      band(shift(over, -7, -4), [15, 15, 15, 15], inner) +
      band(shift(over, 5, 2), [12, 14, 15, 15], trim),
  );
}
const NECK = 'M-21 200 L21 200 C22 232 28 246 40 252 L0 318 L-40 252 C-28 246 -22 232 -21 200Z';
const neck = ({ tones, shade }: (typeof SKIN)['fair']) =>
  soft(path(NECK), [tones[1], tones[1], tones[2]], { depth: 6, shade, shadeAlpha: 0.4 }) +
  clippedToPath(NECK, blur(oval(-3, 226, 40, 16, `fill="${shade}" opacity=".55"`), 5));
const BELT = 'M-78 340 C-40 354 40 354 78 340 L79 368 C40 382 -40 382 -79 368Z';
const belt = (tones: Tones, gem?: Tones) =>
  cloth(BELT, tones, 6) +
  clippedToPath(BELT, fold('-70 352, -30 364, 20 366', 4, tones[2])) +
  (gem
    ? soft(oval(0, 363, 15, 14), ['#fff2b8', '#f0a12c'], { depth: 4, shade: '#8a3c10' }) +
      soft(oval(0, 363, 9.5, 9), gem, { depth: 4, lightAlpha: 0.95 })
    : '');
/** Outline of the shoulder cape on the right side. */
const CAPE =
  'M34 237 C72 236 108 254 128 290 C136 304 138 318 134 330 C122 320 108 320 98 330 C95 314 86 306 70 308 C70 294 62 284 47 282 C50 264 46 248 34 237Z';
export const mantle = ([face, rim]: readonly [Tones, Tones]) =>
  bothSides(
    side =>
      cloth(pathOnSide(side, CAPE), rim, 5) +
      group(
        cloth(pathOnSide(side, CAPE), face, 7),
        `translate(${side * 62} 260) scale(.84) translate(${side * -62} -262)`,
      ) +
      soft(oval(side * 112, 306, 5), ['#fff', rim[1]], { depth: 2 }),
  );

const TORSO_FOLDS = [
  '-66 290, -54 320, -50 344',
  '62 290, 50 318, 46 344',
  '-40 378, -50 392, -66 410',
  '40 378, 50 392, 66 410',
];
export function body(who: Person) {
  const { robe, skin = 'fair' } = who;
  return (
    legs(who) +
    cloth(TORSO, robe) +
    clippedToPath(TORSO, TORSO_FOLDS.map(way => fold(way, 9, robe[2])).join('')) +
    neck(SKIN[skin]) +
    collars(who) +
    belt(who.belt ?? who.trim, who.gem)
  );
}

/**
 * Draws a light shawl on one side of the body: a loop behind the shoulder, and an end that falls beside the seat. The back of
 * the cloth is darker.
 */
export function sash(side: Side, [light, middle, deep]: Tones) {
  const piece = (way: PointList, widths: number[], part: number[], tones: Tones) =>
    soft(path(taperedBand(pointsOnSide(way, side), widths, { part })), tones, {
      depth: 6,
      shade: deep,
      shadeAlpha: 0.45,
      lightAlpha: 0.9,
    });
  const loop = '10 190, 64 92, 138 52, 204 92, 212 178, 176 256, 104 330';
  const loopWidths = [20, 28, 34, 22, 7, 30, 34];
  const end = '96 352, 164 364, 206 396, 200 440, 216 474, 238 482';
  const endWidths = [26, 32, 24, 8, 18, 0.5];
  return (
    piece(loop, loopWidths, [0, 0.68], [middle, deep]) +
    piece(loop, loopWidths, [0.66, 1], [light, middle]) +
    piece(end, endWidths, [0.58, 1], [middle, deep]) +
    piece(end, endWidths, [0, 0.6], [light, middle])
  );
}

/** Draws shoulders in modern clothes, for the portraits of other players. */
export function shirt({ robe, trim, skin = 'fair' }: Person) {
  const d =
    'M-24 240 C-60 246 -104 258 -118 300 L-122 360 L122 360 L118 300 C104 258 60 246 24 240 C14 258 -14 258 -24 240Z';
  return (
    neck(SKIN[skin]) +
    cloth(d, robe, 12) +
    clippedToPath(
      d,
      fold('-84 300, -76 330, -78 356', 9, robe[2]) + fold('80 300, 72 330, 74 356', 9, robe[2]),
    ) +
    band('-27 238, -16 254, 0 259, 16 254, 27 238', [9, 11, 11, 11, 9], trim)
  );
}
