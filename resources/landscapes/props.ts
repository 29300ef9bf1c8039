// Clouds, pines, birds and lanterns in the landscapes.
import { points } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { faded, group, linearGradient, oval, path, radialGradient, soft } from '../pictures/kit/soft.ts';
import { seededRandom } from './noise.ts';
import { SIZE } from './paint.ts';

const CLOUD =
  'M-118 40 C-158 40 -158 -8 -116 -8 C-112 -40 -70 -46 -52 -26 C-40 -66 36 -66 46 -22 C66 -40 104 -28 104 -2 C150 -6 154 40 116 40Z';
const VEIL = { shade: '#8a7de0', shadeAlpha: 0.38, lightAlpha: 0.9 };
export function cloud(x: number, y: number, size = 1, alpha = 0.95, tones: Tones = ['#ffffff', '#d6d2f8']) {
  const gleam = (cx: number, cy: number, r: number, light: number) => {
    const fading = radialGradient(
      [
        ['#fff', 0, light],
        ['#fff', 0.55, light * 0.55],
        ['#fff', 1, 0],
      ],
      { cx: 0.62, cy: 0.34, r: 0.62 },
    );
    return fading.def + oval(cx, cy, r, r, `fill="${fading.fill}"`);
  };
  const puffs = gleam(-4, -18, 46, 0.95) + gleam(-80, 2, 34, 0.8) + gleam(74, 0, 34, 0.8);
  const body = soft(path(CLOUD), tones, { depth: 17, ...VEIL }) + puffs;
  return faded(alpha, group(body, `translate(${x} ${y}) scale(${size})`));
}
/** Draws a bank of clouds over the whole width, from `y` down to the lower edge. */
function bank(y: number, seed: number, size: number, tones: Tones) {
  const next = seededRandom(seed * 7919);
  let x = -60 - next() * 60;
  let d = `M${x} ${y + 40}`;
  while (x < SIZE.width + 60) {
    const w = size * (0.8 + next() * 0.9);
    const top = y - w * (0.5 + next() * 0.25) * 0.7;
    d += ` C${x + w * 0.02} ${top} ${x + w * 0.98} ${top} ${x + w} ${y + 20 + next() * 16}`;
    x += w;
  }
  const body = `${d} L${x} ${SIZE.height + 60} L-130 ${SIZE.height + 60}Z`;
  const paint = linearGradient([tones[0], [tones[1], 0.35], tones[1]]);
  return faded(
    0.94,
    soft(path(body), paint, { ...VEIL, depth: size * 0.26, shadeAlpha: 0.3, lightAlpha: 1 }),
  );
}
/** Draws banks of clouds from the horizon down to the lower edge, alternating between two shades. */
export const cloudSea = (top: string, shades: Tones) =>
  points('872 80, 930 90, 1000 110, 1085 130, 1180 150, 1290 170, 1420 190')
    .map(([y, size], i) => bank(y, i + 3, size, [top, shades[i % 2]]))
    .join('');

const TRUNK =
  'M-6 0 C4 -60 -30 -110 10 -170 C30 -200 20 -230 50 -250 M0 -90 C30 -110 60 -112 92 -120 M-6 -130 C-30 -150 -52 -150 -72 -160';
/** Draws a flat cushion of pine needles around x, y. `w` is half its width. */
function cushion(x: number, y: number, w: number, tones: Tones) {
  const d = [
    `M${x - w} ${y + 8} C${x - w} ${y - 8} ${x - w * 0.6} ${y - 14} ${x - w * 0.4} ${y - 10}`,
    `C${x - w * 0.2} ${y - 26} ${x + w * 0.3} ${y - 26} ${x + w * 0.4} ${y - 10}`,
    `C${x + w * 0.7} ${y - 14} ${x + w} ${y - 6} ${x + w} ${y + 8}`,
    `C${x + w * 0.4} ${y + 15} ${x - w * 0.4} ${y + 15} ${x - w} ${y + 8}Z`,
  ];
  return soft(path(d.join(' ')), tones, { depth: 9, shade: '#0c3f55', shadeAlpha: 0.5, light: '#e9ffd0' });
}
/** Draws a pine. `side` -1 makes it lean to the left. */
export function pine(
  x: number,
  y: number,
  size = 1,
  side: 1 | -1 = 1,
  tones: Tones = ['#7fd0a0', '#1f7f72'],
) {
  const needles = ['98 -128 62', '-76 -168 56', '24 -196 64', '56 -256 52'].map(spot => {
    const [cx, cy, w] = spot.split(' ').map(Number);
    return cushion(cx, cy, w, tones);
  });
  const trunk = path(TRUNK, 'fill="none" stroke="#7a4a52" stroke-width="15" stroke-linecap="round"');
  return group(trunk + needles.join(''), `translate(${x} ${y}) scale(${size * side} ${size})`);
}
const BIRD = 'M-20 -6 C-12 -12 -4 -8 0 0 C4 -8 12 -12 20 -6 C12 -8 5 -3 0 4 C-5 -3 -12 -8 -20 -6Z';
export const bird = (x: number, y: number, size: number) =>
  group(path(BIRD, 'fill="#ffffff" opacity=".9"'), `translate(${x} ${y}) scale(${size})`);
export const lantern = (x: number, y: number, size: number) =>
  group(
    oval(0, 0, 34, 34, 'fill="#ffb04a" opacity=".25"') +
      path('M-13 12 C-18 -4 -14 -18 0 -19 C14 -18 18 -4 13 12Z', 'fill="#ffb45a"') +
      path('M-13 12 L13 12 L9 17 L-9 17Z', 'fill="#e8783a"') +
      oval(0, 6, 7, 8, 'fill="#fff0b0"'),
    `translate(${x} ${y}) scale(${size})`,
  );
