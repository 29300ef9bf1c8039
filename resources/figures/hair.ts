// Hairstyles. Coordinates are those of `face.ts`. Each style has hair behind the body, hair on the head and, in some cases,
// locks at the sides that sway.
import {
  bothSides,
  type PointList,
  points,
  pointsOnSide,
  type Side,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { blur, clippedToPath, group, oval, path, soft } from '../pictures/kit/soft.ts';

export const HAIR = {
  ink: ['#6a629c', '#352c5c', '#1b1533'],
  brown: ['#a9745c', '#6a3d36', '#3a1d22'],
  chestnut: ['#d98f5e', '#a0512f', '#5c2620'],
  black: ['#5a5f78', '#272a3e', '#12131f'],
  wine: ['#e0637a', '#9c2648', '#54102e'],
  silver: ['#ffffff', '#d5d3f2', '#9b95cc'],
  white: ['#ffffff', '#ebebf3', '#b4b6cb'],
  grey: ['#e3e4ea', '#a9acbb', '#6f7287'],
  blue: ['#8fc4f5', '#3b6fc0', '#1d3578'],
  violet: ['#c8a5ff', '#7a4fc4', '#402478'],
  teal: ['#7fd8cc', '#23807f', '#0d4450'],
  rose: ['#ffd0dd', '#ee8fae', '#b04a78'],
  gold: ['#ffe9ae', '#e8b257', '#a5682c'],
};
const isBright = (tones: Tones) => Number.parseInt(tones[1].slice(1, 3), 16) > 160;
const hairShading = (tones: Tones) =>
  isBright(tones)
    ? { shade: '#6a5cae', shadeAlpha: 0.42, light: '#ffffff', lightAlpha: 0.9 }
    : { shade: '#0c0722', shadeAlpha: 0.5, light: tones[0], lightAlpha: 0.85 };

/** Draws one large piece of hair with the outline `d`. */
const mass = (d: string, tones: Tones, depth: number, more = '') =>
  soft(path(d, more), [tones[1], tones[1], tones[2]], { depth, ...hairShading(tones) });
/** Draws one strand of hair along the points. `widths` are its thicknesses along the way. */
const strand = (points: PointList, widths: number[], tones: Tones, depth = 4.5) =>
  soft(path(taperedBand(points, widths)), [tones[1], tones[1], tones[2]], { depth, ...hairShading(tones) }) +
  blur(
    path(
      taperedBand(
        points,
        widths.map(w => w * 0.22),
        { part: [0.14, 0.62] },
      ),
      `fill="${tones[0]}" opacity="${isBright(tones) ? 0.8 : 0.5}"`,
    ),
    1.3,
  );
const strandOn = (side: Side, points: PointList, widths: number[], tones: Tones, depth?: number) =>
  strand(pointsOnSide(points, side), widths, tones, depth);

const groove = (points: PointList, tones: Tones, a = 0.35) =>
  path(taperedBand(points, [0.3, 2.2, 0.3]), `fill="${tones[2]}" opacity="${a}"`);
const SKULL = 'M-76 30 C-92 -46 -66 -112 0 -112 C66 -112 92 -46 76 30 C72 18 70 6 66 -6';
const SWEPT = 'M-76 0 C-88 -56 -62 -112 0 -112 C62 -112 88 -56 76 0 C73 -8 70 -12 66 -16';
/** Draws the shine of the hair, as a band of light that follows the skull. */
const gloss = (tones: Tones, d: string) =>
  clippedToPath(
    d,
    blur(
      path(
        taperedBand('-70 -44, -48 -72, -8 -86, 34 -82, 72 -46', [3, 11, 7, 15, 3]),
        `fill="${tones[0]}" opacity="${isBright(tones) ? 0.9 : 0.75}"`,
      ),
      2.6,
    ) + blur(path(taperedBand('14 -93, 38 -87, 60 -66', [1, 6, 1]), 'fill="#fff" opacity=".55"'), 2),
  );

/** Draws the hair that covers the head. `part` is the x of the parting, and `line` is the y where the hair begins there. */
function cap(tones: Tones, part = 4, line = -60, low = 8) {
  const d = `${SKULL} C62 -22 46 ${line + 18} ${part} ${line} C-46 ${line + 18} -62 -22 -66 ${low - 14} C-70 6 -72 18 -76 30Z`;
  const grooves = [
    `${part} -108, -34 -92, -62 -48, -70 0`,
    `${part} -108, -18 -94, -40 -66`,
    `${part} -108, 34 -92, 62 -50, 70 0`,
    `${part} -108, 24 -92, 42 -66`,
  ];
  return mass(d, tones, 10) + clippedToPath(d, grooves.map(g => groove(g, tones)).join('')) + gloss(tones, d);
}
/** Draws hair that is combed back from the forehead and leaves the ears free. */
function sweptCap(tones: Tones, line = -62) {
  const d = `${SWEPT} C62 -34 44 ${line + 12} 12 ${line + 2} C6 ${line} 3 ${line + 4} 0 ${line + 9} C-3 ${line + 4} -6 ${line} -12 ${line + 2} C-44 ${line + 12} -62 -34 -66 -16 C-70 -12 -73 -8 -76 0Z`;
  const grooves = [-66, -48, -26, -8, 12, 30, 50, 67].map(
    x => `${x} ${-18 - (66 - Math.abs(x)) * 0.62}, ${x * 0.82} ${-84 + Math.abs(x) * 0.3}, ${x * 0.2} -110`,
  );
  return (
    mass(d, tones, 10) + clippedToPath(d, grooves.map(g => groove(g, tones, 0.5)).join('')) + gloss(tones, d)
  );
}
const sideburn = (side: Side, tones: Tones) =>
  strandOn(side, '70 -26, 72 4, 68 34, 72 66', [12, 12, 9, 0.5], tones, 3.5);
/** Draws the hero's loose forelocks, which are longer on the left side of the picture. */
const heroForelocks = (tones: Tones) =>
  strand('3 -72, -30 -66, -56 -38, -64 4, -54 46', [4, 17, 19, 14, 0.5], tones) +
  strand('3 -72, 32 -68, 56 -44, 62 -14, 55 14', [4, 15, 17, 11, 0.5], tones) +
  strand('2 -71, -12 -58, -24 -40, -26 -22', [4, 11, 9, 0.5], tones, 3);

/** Draws two long forelocks that frame the face, and a short one between them. */
const forelocks = (tones: Tones, part = 4, reach = 66) =>
  strandOn(-1, `${-part} -66, 32 -60, 62 -26, 70 20, 62 ${reach}`, [5, 23, 22, 15, 0.5], tones) +
  strand(`${part} -66, 38 -60, 63 -27, 71 18, 64 ${reach - 2}`, [5, 23, 22, 15, 0.5], tones) +
  strand(`${part + 1} -66, -6 -48, -20 -33, -22 -22`, [4, 11, 8, 0.5], tones, 3);
const fringe = (tones: Tones) =>
  [
    '4 -70, -34 -60, -62 -26, -66 10',
    '4 -70, -22 -54, -42 -28, -44 -14',
    '4 -70, -2 -48, -16 -28, -20 -17',
    '4 -70, 22 -50, 24 -30, 16 -18',
    '4 -70, 34 -56, 46 -30, 42 -13',
    '4 -70, 38 -62, 63 -26, 66 10',
  ]
    .map(p => strand(p, [10, 26, 20, 0.6], tones))
    .join('');
const sideSweep = (tones: Tones) =>
  strand('22 -74, -14 -58, -50 -32, -66 6', [12, 30, 26, 0.6], tones) +
  strand('22 -74, -6 -52, -34 -26, -50 -16', [10, 26, 18, 0.6], tones) +
  strand('20 -74, 50 -56, 66 -20, 66 24', [10, 24, 20, 0.6], tones);

/** Draws long hair that hangs behind the body and ends in separate tips. */
function longBack(tones: Tones, length = 250, width = 84) {
  const tips = [-1, -0.62, -0.24, 0.24, 0.62, 1].map(k =>
    strand(
      `${k * 56} -30, ${k * width} 60, ${k * (width + 4)} ${length * 0.72}, ${k * width * 0.82} ${length - Math.abs(k) * 26}`,
      [50, 58, 44, 1],
      tones,
      8,
    ),
  );
  return (
    mass(
      `M-70 -60 C-96 0 -${width + 12} 90 -${width} ${length * 0.74} L${width} ${length * 0.74} C${width + 12} 90 96 0 70 -60Z`,
      tones,
      10,
    ) + tips.join('')
  );
}
const shortBack = (tones: Tones) =>
  mass('M-72 -50 C-92 0 -88 50 -62 72 C-34 88 34 88 62 72 C88 50 92 0 72 -50Z', tones, 9);
/** Draws a long lock that hangs in front of the shoulder. */
const frontLock = (side: Side, tones: Tones, length = 170) =>
  strandOn(side, `72 -14, 81 ${length * 0.24}, 75 ${length * 0.6}, 84 ${length}`, [10, 24, 20, 0.6], tones) +
  strandOn(
    side,
    `69 -4, 73 ${length * 0.24}, 66 ${length * 0.52}, 70 ${length * 0.78}`,
    [8, 15, 12, 0.5],
    tones,
  );

const knot = (tones: Tones, y = -122, r = 27) =>
  soft(oval(0, y, r, r * 0.88), [tones[1], tones[2]], { depth: 8, ...hairShading(tones) }) +
  blur(
    path(
      taperedBand(
        `${-r * 0.5} ${y - r * 0.3}, ${r * 0.05} ${y - r * 0.56}, ${r * 0.62} ${y - r * 0.12}`,
        [1, 5, 1],
      ),
      `fill="${tones[0]}" opacity=".8"`,
    ),
    1.6,
  );
const twinKnots = (tones: Tones) =>
  bothSides(side => group(knot(tones, 0, 27), `translate(${side * 60} -100) rotate(${side * 24})`));
const braid = (side: Side, tones: Tones) =>
  [0, 1, 2, 3, 4, 5]
    .map(i =>
      soft(oval(side * (80 + Math.sin(i * 0.9) * 4), 46 + i * 21, 15 - i * 0.9, 14), [tones[1], tones[2]], {
        depth: 5,
        ...hairShading(tones),
      }),
    )
    .join('') + strandOn(side, '83 164, 86 180, 80 196', [12, 15, 0.5], tones);
const tail = (tones: Tones) =>
  strand('0 -104, 70 -138, 112 -84, 104 10, 118 84', [20, 44, 46, 34, 0.6], tones, 8) +
  strand('8 -108, 60 -124, 92 -80, 88 0, 92 50', [14, 26, 26, 18, 0.6], tones, 6);
export const moustache = (tones: Tones) =>
  bothSides(side => strandOn(side, '6 44, 18 46, 32 62', [3, 7, 0.5], tones, 2.5));
export const longBeard = (tones: Tones, length = 168) =>
  mass(
    `M-64 14 C-58 42 -36 60 -15 58 C-6 55 6 55 15 58 C36 60 58 42 64 14 C70 70 52 ${length - 44} 0 ${length} C-52 ${length - 44} -70 70 -64 14Z`,
    tones,
    7,
  ) +
  [-30, -12, 8, 28]
    .map(x => groove(`${x} 72, ${x * 0.9} 106, ${x * 0.4} ${length - 22}`, tones, 0.3))
    .join('') +
  moustache(tones);
export const shortBeard = (tones: Tones) =>
  mass(
    'M-67 10 C-58 42 -38 46 -18 43 C-8 41 8 41 18 43 C38 46 58 42 67 10 C70 52 44 86 0 88 C-44 86 -70 52 -67 10Z M-17 49 C-12 62 12 62 17 49 C8 44 -8 44 -17 49Z',
    tones,
    4,
    'fill-rule="evenodd"',
  );

// Modern haircuts, for the portraits of other players.
const shortTop = (tones: Tones, sweep: Side = 1) =>
  [
    '30 -66, 58 -50, 66 -18',
    '14 -78, 46 -66, 52 -36',
    '34 -84, 2 -66, -14 -38',
    '24 -86, -16 -72, -40 -38',
    '16 -90, -34 -80, -62 -28',
  ]
    .map(p => strand(pointsOnSide(p, sweep), [16, 30, 0.6], tones))
    .join('');
const bobSide = (side: Side, tones: Tones) =>
  strandOn(side, '64 -60, 77 -20, 80 30, 56 76', [20, 30, 34, 3], tones, 7);
const waves = (side: Side, tones: Tones) =>
  strandOn(side, '68 -40, 84 6, 74 48, 92 90, 76 126', [20, 30, 34, 30, 2], tones, 7);
const curl = (x: number, y: number, r: number, tones: Tones) =>
  soft(oval(x, y, r, r * 0.94), [tones[1], tones[2]], { depth: r * 0.28, ...hairShading(tones) });
const curls = (tones: Tones) =>
  points('76 26 14, 82 4 17, 83 -22 19, 76 -48 20, 61 -72 21, 40 -92 21, 14 -102 21')
    .map(([x, y, r]) => curl(-x, y, r, tones) + curl(x, y, r, tones))
    .join('') +
  points('-58 -40 14, 58 -40 14, -42 -56 17, 42 -56 17, -15 -66 19, 15 -66 19')
    .map(([x, y, r]) => curl(x, y, r, tones))
    .join('');
const greyTemples = (tones: Tones) =>
  bothSides(
    side =>
      soft(oval(side * 72, -14, 13, 25), [tones[1], tones[2]], { depth: 5, ...hairShading(tones) }) +
      soft(oval(side * 66, -38, 13, 18), [tones[1], tones[2]], { depth: 5, ...hairShading(tones) }),
  ) + [-20, 0, 18].map(x => strand(`${x - 16} -76, ${x} -84, ${x + 22} -74`, [1, 6, 0.5], tones, 2)).join('');

export interface Cut {
  /** Hair that is drawn behind the body. */
  back: string;
  /** Hair that is drawn on the head. */
  front: string;
  /** Draws the lock at one side of the head. It sways in the animation. */
  locks?: (side: Side) => string;
}
export const CUTS = {
  hero: tones => ({
    back: longBack(tones, 236, 70),
    front: knot(tones, -120, 29) + sweptCap(tones) + heroForelocks(tones),
    locks: side => sideburn(side, tones),
  }),
  long: tones => ({
    back: longBack(tones),
    front: cap(tones, 10) + sideSweep(tones),
    locks: side => frontLock(side, tones, 190),
  }),
  halfUp: tones => ({
    back: longBack(tones, 260),
    front: cap(tones) + fringe(tones) + knot(tones, -118, 22),
    locks: side => frontLock(side, tones, 150),
  }),
  flowing: tones => ({
    back: longBack(tones, 260),
    front: cap(tones) + fringe(tones),
    locks: side => frontLock(side, tones, 150),
  }),
  twinBuns: tones => ({
    back: shortBack(tones),
    front: twinKnots(tones) + cap(tones) + fringe(tones),
    locks: side => frontLock(side, tones, 110),
  }),
  braids: tones => ({
    back: shortBack(tones),
    front: cap(tones, 0) + fringe(tones),
    locks: side => braid(side, tones),
  }),
  highTail: tones => ({
    back: tail(tones),
    front: sweptCap(tones) + heroForelocks(tones),
    locks: side => sideburn(side, tones),
  }),
  topknot: tones => ({
    back: '',
    front: knot(tones) + sweptCap(tones),
    locks: side => sideburn(side, tones),
  }),
  bun: tones => ({
    back: shortBack(tones),
    front: knot(tones, -116, 34) + cap(tones, 8, -58) + sideSweep(tones),
  }),
  elder: tones => ({
    back: longBack(tones, 210, 76),
    front: cap(tones, 0, -74) + knot(tones, -122, 22) + longBeard(tones),
  }),
  crop: tones => ({ back: '', front: sweptCap(tones) + shortTop(tones) }),
  parted: tones => ({ back: '', front: sweptCap(tones, -66) + shortTop(tones, -1) }),
  bob: tones => ({
    back: shortBack(tones),
    front: bothSides(side => bobSide(side, tones)) + cap(tones, 8) + fringe(tones),
  }),
  wavy: tones => ({
    back: shortBack(tones),
    front: bothSides(side => waves(side, tones)) + cap(tones, 12) + sideSweep(tones),
  }),
  tied: tones => ({ back: tail(tones), front: cap(tones, 6) + fringe(tones) }),
  perm: tones => ({ back: '', front: cap(tones, 0, -56) + curls(tones) }),
  shaven: () => ({ back: '', front: '' }),
  thin: tones => ({ back: '', front: greyTemples(tones) }),
  loose: tones => ({
    back: longBack(tones, 190, 88),
    front: cap(tones, -14) + sideSweep(tones) + forelocks(tones, -10, 58),
    locks: side => frontLock(side, tones, 120),
  }),
} satisfies Record<string, (tones: Tones) => Cut>;
