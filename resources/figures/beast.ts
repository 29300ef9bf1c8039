// Wings, a crane and dragons that accompany a figure. They are drawn behind its body. Coordinates are those of the figure's
// sheet: x counts from its middle, and y from its top.
import {
  bandSections,
  bothSides,
  pathOnSide,
  pointsOnSide,
  type Side,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { blur, clippedToPath, group, oval, path, soft } from '../pictures/kit/soft.ts';

interface Wing {
  tones: Tones;
  /** Colour of the feather tips. */
  tip: string;
  root?: readonly number[];
  reach: number;
  count: number;
  /** Directions of the uppermost and the lowest feather, in degrees: 0 points sideways, and -90 points up. */
  from: number;
  to: number;
  /** Width of the feather tips in px. 0 makes them pointed. */
  blunt?: number;
}
function feather(side: Side, share: number, length: number, width: number, colours: Tones, wing: Wing) {
  const { root = [50, 330], from, to, blunt = 8 } = wing;
  const angle = ((from + (to - from) * share) * Math.PI) / 180;
  const at = (part: number, turn: number) => [
    root[0] + Math.cos(angle + turn) * length * part,
    root[1] + Math.sin(angle + turn) * length * part,
  ];
  const way = pointsOnSide([root, at(0.42, 0.26), at(0.8, 0.14), at(0.94, 0.05), at(1, 0)], side);
  const d = taperedBand(way, [14, width, width * 0.92, width * (blunt ? 0.66 : 0.4), blunt]);
  const [x, y] = way[4];
  const tip = clippedToPath(d, blur(oval(x, y, length * 0.17, length * 0.17, `fill="${wing.tip}"`), 3));
  const longest = colours === wing.tones;
  const body = longest ? colours.slice(1) : colours;
  return (
    soft(path(d), body, { depth: 5, shade: wing.tones[2], shadeAlpha: 0.6, lightAlpha: 0.9 }) +
    (longest ? tip : '')
  );
}
/** Draws a raised wing in three layers. Shorter feathers cover the roots of the longer ones. */
function raisedWing(side: Side, wing: Wing) {
  const { tones, reach, count } = wing;
  const fan = (scale: number, width: number, colours: Tones) =>
    Array.from({ length: count }, (_, i) => 1 - i / (count - 1))
      .map(share => {
        const length = reach * scale * (1 - Math.abs(share - 0.36) * 0.46);
        return feather(side, share, length, width, colours, wing);
      })
      .join('');
  return (
    fan(1, 42, tones) + fan(0.7, 38, [tones[0], tones[1]]) + fan(0.44, 34, [tones[0], tones[0], tones[1]])
  );
}
const FIRE = ['#fff0a0', '#ffb03e', '#f0503f'];
export const wings = (tones: Tones = FIRE, tip = '#ff4a4a') =>
  bothSides(side => raisedWing(side, { tones, tip, reach: 246, count: 9, from: -92, to: 20, blunt: 0 }));

const WHITE = ['#ffffff', '#f3f5ff', '#b9c3ea'];
const plumage = (d: string, depth: number, colours = WHITE) =>
  soft(path(d), colours, { depth, shade: '#8f9ad0' });
const craneHead = () =>
  soft(oval(-190, 300, 19, 16), WHITE, { depth: 5, shade: '#8f9ad0' }) +
  soft(path('M-204 296 L-238 309 L-203 309Z'), ['#ffd98a', '#e8963a'], { depth: 3 }) +
  soft(path('M-204 289 C-198 279 -184 279 -178 287 C-186 291 -196 292 -204 289Z'), ['#ff7a6b', '#e0203c'], {
    depth: 2,
  }) +
  oval(-196, 300, 3.4, 4, 'fill="#2a1730"') +
  oval(-195, 298.6, 1.2, 1.2, 'fill="#fff"');
/** Draws a crane that carries the figure. `beast` are its wings, and `seat` are its tail, neck and breast. */
export function crane() {
  const wing = { tones: WHITE, tip: '#3a3f6e', root: [56, 380], reach: 244, count: 7, from: -78, to: -4 };
  const tail = [-1, 0, 1].map(k =>
    plumage(taperedBand(`120 470, 176 ${474 + k * 12}, 228 ${462 + k * 24}`, [26, 26, 1]), 5, [
      '#5a5f86',
      '#23264a',
    ]),
  );
  const neck = taperedBand('-112 470, -176 452, -192 396, -168 346, -186 304', [74, 46, 26, 21, 22]);
  const breast = 'M-176 456 C-120 470 120 470 176 452 C178 486 110 512 10 512 C-90 512 -168 492 -176 456Z';
  const lines = [-90, -30, 30, 90].map(x =>
    taperedBand(`${x - 20} 478, ${x} 490, ${x + 22} 480`, [0.4, 3, 0.4]),
  );
  const drawn = path(lines.join(' '), 'fill="#8f9ad0" opacity=".5"');
  return {
    beast: bothSides(side => raisedWing(side, wing)),
    seat: { back: tail.join('') + plumage(neck, 7) + craneHead(), front: plumage(breast, 14) + drawn },
  };
}

interface Dragon {
  body: Tones;
  belly: Tones;
  mane: Tones;
  horn: Tones;
}
const SKULL =
  'M0 -44 C34 -46 52 -24 50 4 C49 20 46 26 44 34 C40 58 20 66 0 66 C-20 66 -40 58 -44 34 C-46 26 -49 20 -50 4 C-52 -24 -34 -46 0 -44Z';
const MUZZLE = 'M0 14 C24 14 42 24 42 40 C42 56 22 62 0 62 C-22 62 -42 56 -42 40 C-42 24 -24 14 0 14Z';
const TUFT = ['40 6, 74 0, 98 -22', '42 22, 80 26, 108 14', '36 38, 70 52, 92 50'];
function dragonHead({ body, mane, horn }: Dragon) {
  const [light, middle, deep] = body;
  const hide = (d: string, depth: number) =>
    soft(path(d), body, { depth, shade: deep, shadeAlpha: 0.6, lightAlpha: 0.7 });
  const hair = (side: Side, way: string, widths: number[], depth: number) =>
    soft(path(taperedBand(pointsOnSide(way, side), widths)), mane, { depth });
  const antler = (side: Side, way: string, widths: number[]) =>
    soft(path(taperedBand(pointsOnSide(way, side), widths)), horn, { depth: 3, shade: '#a8631a' });
  const eye = (side: Side) =>
    soft(oval(side * 25, -8, 15, 16), ['#ffffff', '#e3ecff'], { depth: 3 }) +
    oval(side * 23, -6, 9.5, 11.5, 'fill="#3a1f10"') +
    oval(side * 23, -2, 6, 6, 'fill="#d98a2a"') +
    oval(side * 23 + 3, -11, 4, 4.4, 'fill="#fff"') +
    hide(pathOnSide(side, 'M6 -20 C16 -32 36 -32 46 -16 C34 -22 20 -22 6 -20Z'), 3);
  return (
    bothSides(side => TUFT.map(way => hair(side, way, [26, 24, 0.5], 4)).join('')) +
    bothSides(
      side =>
        antler(side, '18 -36, 28 -66, 50 -88, 54 -112', [13, 11, 9, 2]) +
        antler(side, '32 -70, 50 -74, 66 -70', [9, 8, 1]),
    ) +
    hide(SKULL, 10) +
    soft(path(MUZZLE), [light, light, middle], { depth: 7, shade: deep, shadeAlpha: 0.45, lightAlpha: 0.9 }) +
    bothSides(side => oval(side * 14, 30, 5, 3.6, `fill="${deep}" opacity=".8"`)) +
    bothSides(eye) +
    path(taperedBand('-27 44, -12 52, 0 48, 12 52, 27 44', [0.6, 3, 2.4, 3, 0.6]), `fill="${deep}"`) +
    bothSides(side => hair(side, '28 34, 66 52, 84 84, 116 82', [7, 6, 4, 0.5], 2)) +
    soft(path('M0 -38 C-8 -28 -6 -18 0 -14 C6 -18 8 -28 0 -38Z'), horn, { depth: 3 })
  );
}

const SPINE = '-150 130, -200 200, -186 300, -110 400, 30 430, 160 372, 206 270, 176 178, 196 100, 222 74';
const GIRTH = [50, 60, 68, 74, 76, 66, 54, 40, 22, 8];
type BandSection = ReturnType<typeof bandSections>[number];
/**
 * Returns a point beside the dragon's spine. `share` is 0 on the spine and 1 on the edge of the body. `px` moves the point
 * further out.
 */
const beside = (s: BandSection, share: number, px = 0) => [
  s.x + s.nx * (s.half * share + px),
  s.y + s.ny * (s.half * share + px),
];
function fins(spots: BandSection[]) {
  const fin = (s: BandSection, i: number) => {
    const [ax, ay] = beside(spots[i], 1);
    const base = `${ax - s.nx * 6} ${ay - s.ny * 6}`;
    return `M${base} L${beside(s, 1, 13).join(' ')} L${beside(s, 1, -6).join(' ')}Z`;
  };
  return path(spots.slice(1, -2).map(fin).join(' '));
}
const GREEN_DRAGON: Dragon = {
  body: ['#a9f7cf', '#35c795', '#0c7f78'],
  belly: ['#fff6cf', '#ffd98a'],
  mane: ['#ffd98a', '#f0803a'],
  horn: ['#fff6cf', '#f3b84a'],
};
/** Draws a long dragon behind the figure. Its body rises on both sides. */
export function dragon(colours: Dragon = GREEN_DRAGON) {
  const { body, belly, mane } = colours;
  const d = taperedBand(SPINE, GIRTH, { steps: 90 });
  const spots = bandSections(SPINE, GIRTH, 44);
  const line = `fill="none" stroke="${body[2]}" stroke-width="2" opacity=".32"`;
  const scales = spots.flatMap(spot =>
    [0.55, 0.1].map(share => {
      const [x, y] = beside(spot, share);
      return oval(x, y, 8, 8, line);
    }),
  );
  const under = bandSections(SPINE, GIRTH, 60).map(spot => beside(spot, -0.7));
  const narrow = GIRTH.map(width => width * 0.42);
  const tail = ['214 92, 232 60, 222 26', '210 92, 206 56, 192 36', '216 92, 240 76, 250 52'].map(way =>
    soft(path(taperedBand(way, [14, 20, 0.5])), mane, { depth: 4 }),
  );
  const underside = soft(path(taperedBand(under, narrow, { steps: 120 })), belly, {
    depth: 4,
    shade: '#c27a2a',
    shadeAlpha: 0.4,
  });
  return (
    tail.join('') +
    soft(fins(spots), mane, { depth: 3 }) +
    soft(path(d), body, { depth: 13, shade: body[2], shadeAlpha: 0.6, lightAlpha: 0.7 }) +
    clippedToPath(d, scales.join('') + underside) +
    group(dragonHead(colours), 'translate(-158 112) rotate(-7) scale(.86)')
  );
}
