// Everything that figures wear on their heads. Coordinates are those of `face.ts`, with the hair knot at 0 -120.
import { bothSides, type PointList, points, taperedBand } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { group, oval, path, soft } from '../pictures/kit/soft.ts';

export const GOLD: Tones = ['#fff3b8', '#f9bf45', '#dc7f20'];
/** Gemstones, each with a light and a deep colour. */
export const GEM = {
  pink: ['#ffe0f4', '#ee5fa8'],
  green: ['#b8ffe6', '#1fb592'],
  blue: ['#d9f0ff', '#3f8fe8'],
  red: ['#ffb09a', '#e0203c'],
  violet: ['#ecd9ff', '#8a5ff0'],
};
const metal = { depth: 3.5, shade: '#8a3c10', shadeAlpha: 0.5, lightAlpha: 0.95 };
export const gold = (shape: string, depth = 3.5) => soft(shape, GOLD, { ...metal, depth });
export const gem = (x: number, y: number, r: number, tones: Tones) =>
  gold(oval(x, y, r + 3)) +
  soft(oval(x, y, r), tones, { depth: r * 0.4, lightAlpha: 1 }) +
  oval(x + r * 0.3, y - r * 0.36, r * 0.26, r * 0.2, 'fill="#fff"');
const rod = (width: number, y = -112) =>
  gold(`<rect x="${-width / 2}" y="${y - 3.5}" width="${width}" height="7" rx="3.5"/>`);
function base(tones: Tones, w = 28) {
  const [upper, lower] = [`C${-w * 0.4} -97 ${w * 0.4} -97`, `C${w * 0.4} -83 ${-w * 0.4} -83`];
  const d = `M${-w} -106 ${upper} ${w} -106 L${w - 1} -92 ${lower} ${1 - w} -92Z`;
  return soft(path(d), tones, { depth: 4, lightAlpha: 0.9 });
}

/** Draws the ribbon around the hero's hair knot. He wears it at every level. */
export const ribbon = (tones: Tones = ['#8ff0d8', '#1fae98', '#0c6f6a']) =>
  soft(path(taperedBand('20 -100, 52 -104, 76 -84, 104 -84', [6, 14, 13, 0.5])), tones, { depth: 3.5 }) +
  soft(path(taperedBand('20 -98, 46 -88, 60 -62, 84 -52', [6, 13, 11, 0.5])), tones, { depth: 3.5 }) +
  base(tones);
export const pin = (tones: Tones = GEM.green) => rod(108) + gem(58, -112, 8, tones);
const hangingPearls = (x: number) =>
  [0, 1, 2, 3].map(i => soft(oval(x, i * 9 - 93, 4 - i * 0.4), ['#fff', '#ffd98a'], { depth: 2 })).join('');
const PETAL = 'M0 4 C-16 0 -17 -24 -10 -36 C-7 -43 -3 -46 0 -54 C3 -46 7 -43 10 -36 C17 -24 16 0 0 4Z';
/** Draws a crown of petals around the hair knot. `tones` are the colours of the petals, and `stone` those of the gems. */
export function petals(tones: Tones, stone: Tones, { size = 1, count = 5, pearls = false } = {}) {
  const leaf = (i: number) =>
    group(
      soft(path(PETAL), tones, { depth: 5, lightAlpha: 0.95 }),
      `translate(${i * 11} ${Math.abs(i) - 98}) rotate(${i * 19}) scale(${size * (1 - Math.abs(i) * 0.09)})`,
    );
  const half = (count - 1) / 2;
  const order = Array.from({ length: count }, (_, i) => i - half).sort((a, b) => Math.abs(b) - Math.abs(a));
  return (
    rod(112 * size, -106) +
    order.map(leaf).join('') +
    base(GOLD, 31 * size) +
    gem(0, -96, 8 * size, stone) +
    bothSides(side => gem(side * 56 * size, -106, 5, stone)) +
    (pearls ? bothSides(side => hangingPearls(side * 56 * size)) : '')
  );
}
const flower = (x: number, y: number, r: number, tones: Tones) =>
  [0, 72, 144, 216, 288]
    .map(a =>
      soft(
        `<ellipse transform="rotate(${a} ${x} ${y})" cx="${x}" cy="${y - r * 0.6}" rx="${r * 0.48}" ry="${r * 0.58}"/>`,
        tones,
        { depth: 3, shadeAlpha: 0.3 },
      ),
    )
    .join('') + oval(x, y, r * 0.25, r * 0.25, 'fill="#ffd75e"');
/** Draws flowers. `spots` lists 'x y size' for each. */
export const blossoms = (tones: Tones, spots: PointList) =>
  points(spots)
    .map(([x, y, r]) => flower(x, y, r, tones))
    .join('');
/** Draws a thin gold band across the forehead, with a gem in its middle. */
export const circlet = (tones: Tones) =>
  gold(path(taperedBand('-70 -44, -36 -62, 0 -56, 36 -62, 70 -44', [3, 5, 5, 5, 3])), 2) +
  gem(0, -50, 7, tones);
export const tassels = (tones: Tones) =>
  bothSides(
    side =>
      gem(side * 50, -84, 9, tones) +
      gold(path(taperedBand(`${side * 54} -92, ${side * 74} -104, ${side * 92} -98`, [7, 9, 1]))) +
      [0, 1, 2].map(i => soft(oval(side * 66, -72 + i * 11, 4), ['#fff', tones[0]], { depth: 2 })).join(''),
  );
export const scholarCap = (tones: Tones) =>
  soft(
    path(
      'M-56 -84 C-58 -112 -50 -138 -42 -150 C-20 -160 20 -160 42 -150 C50 -138 58 -112 56 -84 C30 -98 -30 -98 -56 -84Z',
    ),
    tones,
    { depth: 9, lightAlpha: 0.6 },
  ) + gem(0, -108, 8, GEM.green);
export const glasses = (colour = '#3a3050') =>
  bothSides(
    side =>
      `<rect x="${side * 32 - 22}" y="-13" width="44" height="38" rx="17" fill="#fff" fill-opacity=".16" stroke="${colour}" stroke-width="3.6"/>`,
  ) + path(taperedBand('-11 3, 0 -1, 11 3', [3, 3.4, 3]), `fill="${colour}"`);
