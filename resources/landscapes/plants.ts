// Plants in the landscapes. Only the pines are in `props.ts`.
import { type PointList, points, taperedBand } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { box, faded, group, oval, path, soft } from '../pictures/kit/soft.ts';
import { seededRandom } from './noise.ts';

const at = (x: number, y: number, size: number, art: string, side = 1) =>
  group(art, `translate(${x} ${y}) scale(${size * side} ${size})`);
const GREEN_SHADE = { shade: '#0b5a5a', shadeAlpha: 0.45, light: '#f4ffd9', lightAlpha: 0.8 };

const BLADE = 'M0 0 C20 -13 60 -12 96 0 C60 10 20 12 0 0Z';
/** Draws a bamboo stalk with leaves, from the ground at `y` up beyond the top of the picture. */
export function bamboo(x: number, y: number, width: number, lean: number, tones: Tones) {
  const next = seededRandom(x * 31 + 977);
  const step = width * 5;
  const joints = Array.from({ length: Math.ceil(y / step) + 1 }, (_, i) => -i * step);
  const stalk = joints.map(top => box(-width / 2, top - step, width, step - 2, width * 0.24)).join('');
  const sprig = (top: number) => {
    const turn = (next() < 0.5 ? 160 : -20) + next() * 30;
    const blades = [-28, 4, 36].map(spread => group(path(BLADE), `rotate(${turn + spread}) translate(10 0)`));
    return at(0, top, width / 34 + next() * 0.2, blades.join(''));
  };
  const leaves = joints.slice(2).map(sprig).join('');
  return group(
    soft(stalk, [tones[0], tones[1]], { ...GREEN_SHADE, depth: width * 0.3 }) +
      soft(leaves, [tones[1], tones[2]], { ...GREEN_SHADE, depth: 4 }),
    `translate(${x} ${y}) rotate(${lean})`,
  );
}

const BOUGHS = ['0 0, -8 -70, 14 -140, 60 -220', '0 -80, 50 -116, 120 -136', '6 -120, -30 -166, -70 -186'];
const CROWNS = points('-70 -200 52, 128 -156 54, 0 -232 62, 76 -246 64, 58 -186 48, -16 -170 34');
/** Draws a tree with blossoms or autumn leaves. `side` -1 makes it lean to the left. */
export function tree(x: number, y: number, size: number, side: 1 | -1, tones: Tones) {
  const next = seededRandom(x + y);
  const wood = BOUGHS.map((way, i) => path(taperedBand(way, i ? [13, 9, 4] : [30, 19, 13, 6]))).join('');
  const crown = ([cx, cy, r]: readonly number[]) => {
    const puffs = [0, 1, 2, 3, 4, 5, 6].map(i =>
      oval(cx + Math.cos(i * 0.9) * r * 0.66, cy + Math.sin(i * 0.9) * r * 0.42, r * (0.4 + next() * 0.1)),
    );
    const specks = puffs.map(() =>
      oval(cx + (next() - 0.5) * r * 1.5, cy + (next() - 0.6) * r, 3.2, 3.2, 'fill="#fff" opacity=".6"'),
    );
    const shape = `<g>${oval(cx, cy, r * 0.6)}${puffs.join('')}</g>`;
    return soft(shape, tones.slice(0, 2), { depth: 10, shade: tones[2], shadeAlpha: 0.5 }) + specks.join('');
  };
  return at(x, y, size, soft(wood, ['#9a6a62', '#6a4050'], { depth: 4 }) + CROWNS.map(crown).join(''), side);
}

const PETAL = 'M0 0 C-24 -14 -20 -44 0 -62 C20 -44 24 -14 0 0Z';
export const lotus = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    size,
    [-72, 72, -38, 38, 0]
      .map(turn =>
        group(soft(path(PETAL), ['#ff8fbf', '#fff1f6'], { depth: 4, shade: '#c2357f' }), `rotate(${turn})`),
      )
      .join(''),
  );
/** Draws lily pads on the water. `spots` lists 'x y width'. */
export const pads = (spots: PointList) =>
  points(spots)
    .map(
      ([x, y, w]) =>
        oval(x, y + w * 0.08, w * 1.04, w * 0.27, 'fill="#0c4a5a" opacity=".16"') +
        soft(oval(x, y, w, w * 0.26), ['#a5ebb0', '#3cb48c'], { ...GREEN_SHADE, depth: w * 0.08 }),
    )
    .join('');

const TWIGS = [
  '0 0, -4 -60, 6 -120, 0 -180',
  '0 -30, -40 -60, -56 -100, -54 -140',
  '0 -50, 38 -76, 54 -110, 56 -150',
  '-40 -60, -74 -66, -92 -92',
  '4 -110, -20 -132, -26 -160',
  '40 -78, 76 -80, 92 -104',
];
export function coral(x: number, y: number, size: number, tones: Tones) {
  const twigs = TWIGS.map(way => {
    const [tipX, tipY] = points(way).at(-1)!;
    return path(taperedBand(way, [24, 19, 17])) + oval(tipX, tipY, 9);
  });
  return at(x, y, size, soft(twigs.join(''), tones, { depth: 6, shade: '#4a1a7a' }));
}
export const kelp = (x: number, y: number, size: number, alpha = 1) =>
  faded(
    alpha,
    at(
      x,
      y,
      size,
      points('0 1, -34 0.7, 30 0.8')
        .map(([left, tall]) => {
          const way = [0, 16, -14, 16, -8].map((sway, i) => [left + sway, -i * 90 * tall]);
          return soft(path(taperedBand(way, [10, 26, 24, 16, 1])), ['#9df0c0', '#1a9f9a'], {
            ...GREEN_SHADE,
            depth: 5,
          });
        })
        .join(''),
    ),
  );
