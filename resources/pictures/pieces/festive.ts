// Ornaments for the windows of the wheel, the five blessings and the jackpot.
import { bothSides, points } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { metal } from './treasures.ts';
import { label } from './words.ts';

/** Draws a round background light: gold in the middle, then red, then fading into the dark. */
export const warmGround = (size: number) =>
  glow(size / 2, size / 2, size / 2, [
    ['#ffe9a8', 0],
    ['#ff7a45', 0.24],
    ['#d41f43', 0.44],
    ['#7d0d3e', 0.7, 0.96],
    ['#3a0a3a', 1, 0],
  ]);

const PUFFS = points('-24 4 15, -4 -7 20, 19 3 16');

/** Draws a cloud with curls and a tail around x, y. `size` is its width in px. */
export function auspiciousCloud(x: number, y: number, size: number, tones: Tones) {
  const body =
    PUFFS.map(([cx, cy, r]) => oval(cx, cy, r)).join('') +
    path('M-26 19 H26 Q44 20 50 8 Q40 12 32 6 L-26 0Z');
  const curls = path(
    'M8 -4 C8 -18 -14 -18 -14 -6 C-14 3 -2 3 -2 -4 M-31 5 C-30 -3 -19 -2 -20 6 C-21 13 -12 15 -4 12 M13 8 C18 14 27 9 24 2',
    `fill="none" stroke="${tones[3]}" stroke-width="1.8" stroke-linecap="round" opacity=".55"`,
  );
  const cloud = toned(body, tones, { depth: 4, shadeAlpha: 0.4 }) + curls;
  return group(
    shadow(cloud, { down: 2, spread: 1.5, alpha: 0.3 }),
    `translate(${x} ${y}) scale(${size / 100})`,
  );
}

/** Draws lotus petals in a ring around 0 0. They reach from the radius `from` to the radius `to`. */
export function petalRing(count: number, from: number, to: number, tones: Tones) {
  const half = (Math.PI * (from + to)) / 2 / count;
  const belly = from + (to - from) * 0.62;
  const outline = `M0 ${-from * 0.8} C${-half * 1.5} ${-from} ${-half * 1.2} ${-belly} 0 ${-to} C${half * 1.2} ${-belly} ${half * 1.5} ${-from} 0 ${-from * 0.8}Z`;
  const petal = () => toned(path(outline), tones, { depth: 5, shadeAlpha: 0.5 });
  return Array.from({ length: count }, (_, index) => group(petal(), `rotate(${(index * 360) / count})`)).join(
    '',
  );
}

/** Draws a red lantern with cord and tassel, 96 x 200 px. `sign` is the character on it. */
export function lantern(sign: string) {
  const line = (d: string, width: number, alpha = 1) =>
    path(d, `fill="none" stroke="#ffd873" stroke-width="${width}" opacity="${alpha}"`);
  const ribs = [22, 38].map(rx => line(`M48 46 a${rx} 39 0 0 0 0 78 a${rx} 39 0 0 0 0 -78`, 1.5, 0.5));
  return (
    line('M48 0 V160', 3) +
    toned(oval(48, 85, 47, 41), PALETTE.red, { depth: 10, shadeAlpha: 0.6 }) +
    ribs.join('') +
    metal(box(28, 38, 40, 13, 5) + box(28, 119, 40, 13, 5), 'gold', 2) +
    label(sign, 48, 99, 40, PALETTE.red[3]) +
    soft(path('M42 154 H54 L60 196 Q48 202 36 196Z'), PALETTE.red.slice(1, 3), { depth: 3 }) +
    metal(oval(48, 150, 8), 'gold', 2)
  );
}

/** The clouds on one side, as 'x y size', from back to front. */
const CLOUDS_OF_ONE_SIDE = points('232 58 200, 126 96 190, 286 104 150');
const CLOUD_TONES = ['#ffffff', '#fff0d6', '#ffc98f', '#d9822b'];

/** Draws clouds on both sides, with a gap in the middle for a frame. */
export const cloudBank = (width: number, height: number) =>
  clipped(
    box(0, -12, width, height + 24),
    bothSides(side =>
      group(
        CLOUDS_OF_ONE_SIDE.map(([x, y, size]) => auspiciousCloud(x, y, size, CLOUD_TONES)).join(''),
        `translate(${width / 2} 0) scale(${side} 1)`,
      ),
    ),
  );
