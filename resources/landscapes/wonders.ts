// Striking features of single landscapes: gates, waterfalls, crystals, dunes, lights in the sky.
import { bothSides, type PointList, points, taperedBand } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import {
  blur,
  box,
  faded,
  glow,
  gradientBetween,
  group,
  linearGradient,
  oval,
  path,
  soft,
} from '../pictures/kit/soft.ts';
import { seededRandom } from './noise.ts';
import { SIZE } from './paint.ts';

const at = (x: number, y: number, size: number, art: string) =>
  group(art, `translate(${x} ${y}) scale(${size})`);
const GOLD = ['#fff0a8', '#f59a1c'];

/** Draws ground, such as dunes, meadows or snow, from a curve through the points down to the lower edge. */
export function slope(way: PointList, tones: Tones, shade: string) {
  const spots = points(way);
  const bends = spots.slice(1).map(([x, y], i) => {
    const middle = (x + spots[i][0]) / 2;
    return `C${middle} ${spots[i][1]} ${middle} ${y} ${x} ${y}`;
  });
  const d = `M${spots[0].join(' ')} ${bends.join(' ')} V${SIZE.height + 80} H${spots[0][0]}Z`;
  const paint = linearGradient([tones[0], [tones[1], 0.4], tones[1]]);
  return soft(path(d), paint, { depth: 16, shade, shadeAlpha: 0.3, lightAlpha: 0.45 });
}

/** Draws slanting beams of light from above. */
export function beams(colour: string, alpha: number) {
  const fading = linearGradient([
    [colour, 0, alpha],
    [colour, 1, 0],
  ]);
  const shafts = points('250 50, 400 90, 570 44, 700 80').map(([x, w]) =>
    path(`M${x} -20 h${w} L${x - 260 + w * 1.8} 1100 h${-w * 2}Z`, `fill="${fading.fill}"`),
  );
  return fading.def + blur(shafts.join(''), 10);
}

/** Scatters small things, such as bubbles, snow or sparks, between two heights. */
export function specks(
  count: number,
  top: number,
  bottom: number,
  draw: (x: number, y: number, size: number) => string,
) {
  const next = seededRandom(count * 7919 + top);
  return Array.from({ length: count }, () =>
    draw(next() * SIZE.width, top + next() * (bottom - top), 0.4 + next()),
  ).join('');
}
export const spark = (colour: string) => (x: number, y: number, size: number) =>
  glow(x, y, 9 * size, ['#fff', [colour, 0.3, 0.7], [colour, 1, 0]]);
export const bubble = (x: number, y: number, size: number) =>
  oval(
    x,
    y,
    10 * size,
    10 * size,
    'fill="#fff" fill-opacity=".12" stroke="#fff" stroke-opacity=".5" stroke-width="1.5"',
  ) + oval(x + 3 * size, y - 4 * size, 2.4 * size, 2.4 * size, 'fill="#fff" opacity=".8"');

export const veil = (way: PointList, colour: string, width: number, alpha: number) =>
  blur(
    path(taperedBand(way, [2, width, width * 0.6, width, 2]), `fill="${colour}" opacity="${alpha}"`),
    width * 0.22,
  );

export const rainbow = (x: number, y: number, r: number) =>
  faded(
    0.42,
    blur(
      ['#ff8f9c', '#ffd45c', '#7fe6b0', '#7fc0ff', '#b89cff']
        .map((colour, i) => {
          const reach = r - i * 13;
          return path(
            `M${x - reach} ${y} a${reach} ${reach} 0 0 1 ${2 * reach} 0`,
            `fill="none" stroke="${colour}" stroke-width="14"`,
          );
        })
        .join(''),
      4,
    ),
  );

const SHARDS = points('-34 62 -26, 36 74 22, 0 118 0, -14 44 -8');
export const crystals = (x: number, y: number, size: number, [light, middle, deep]: Tones) =>
  at(
    x,
    y,
    size,
    glow(0, -56, 120, [
      [light, 0, 0.6],
      [middle, 1, 0],
    ]) +
      SHARDS.map(([left, h, turn]) => {
        const w = 9 + h * 0.1;
        const body = soft(
          path(`M${-w * 0.7} 0 L${-w} ${w - h} L0 ${-h - 8} L${w} ${w - h} L${w * 0.7} 0Z`),
          [light, middle, deep],
          { depth: 3 },
        );
        const facet = path(`M0 0 V${-h - 8} L${w} ${w - h} L${w * 0.7} 0Z`, 'fill="#fff" opacity=".32"');
        return group(body + facet, `translate(${left * 0.7} 0) rotate(${turn})`);
      }).join(''),
  );

const CRAG = 'M-100 0 C-92 40 -60 46 -48 78 C-34 70 -22 104 -4 132 C12 110 22 78 38 84 C56 50 90 44 100 0Z';
/** Draws a floating rock 200 px wide, with the middle of its flat top at x, y. */
export const floatingRock = (x: number, y: number, size: number, rock: Tones, top: Tones) =>
  at(
    x,
    y,
    size,
    soft(path(CRAG), rock, { depth: 12, shadeAlpha: 0.45 }) + soft(oval(0, 0, 104, 20), top, { depth: 7 }),
  );

/** Draws the roof of a cave. `spots` lists its stalactites as 'x length width'. */
export function caveRoof(spots: PointList, edge: number, tones: Tones) {
  const drops = points(spots).map(([x, length, w]) =>
    path(
      `M${x - w} ${edge - 10} C${x - w * 0.3} ${edge + 10} ${x - w * 0.34} ${edge + length} ${x} ${edge + length} C${x + w * 0.34} ${edge + length} ${x + w * 0.3} ${edge + 10} ${x + w} ${edge - 10}Z`,
    ),
  );
  return soft(
    box(-60, -60, SIZE.width + 120, edge + 60) + drops.join(''),
    gradientBetween(tones, 0, edge + 300),
    {
      depth: 12,
      light: '#e9c8ff',
      lightAlpha: 0.35,
    },
  );
}

export function waterfall(x: number, top: number, bottom: number, width: number) {
  const next = seededRandom(top);
  const sheet = linearGradient(['#b9ecf7', '#e9fbff', '#ffffff']);
  const [left, right] = [x - width / 2, x + width / 2];
  const d = `M${left + 14} ${top} Q${x} ${top + 12} ${right - 14} ${top} C${right} ${top + 30} ${right} ${top + 90} ${right + 8} ${bottom} H${left - 8} C${left} ${top + 90} ${left} ${top + 30} ${left + 14} ${top}Z`;
  const streaks = Array.from({ length: 22 }, (_, i) => {
    const [from, colour] = [top + 20 + next() * (bottom - top - 130), i % 2 ? '#fff' : '#8fd4ec'];
    return box(
      left + 8 + next() * (width - 20),
      from,
      3 + next() * 3,
      50 + next() * 60,
      3,
      `fill="${colour}" opacity=".6"`,
    );
  });
  const spray = blur(oval(x, bottom, width * 1.1, 26, 'fill="#fff"'), 12);
  return sheet.def + path(d, `fill="${sheet.fill}"`) + streaks.join('') + spray;
}

const EAVES =
  'M-150 -8 C-116 6 -92 -14 -70 -44 H70 C92 -14 116 6 150 -8 C142 14 120 16 100 16 H-100 C-120 16 -142 14 -150 -8Z';
/** Draws a gate with four columns and three roofs. The middle of its foot is at x, y. */
export function gate(x: number, y: number, size: number, roof: Tones, wood: Tones) {
  const beam = (left: number, top: number, w: number, h: number) =>
    soft(box(left, top, w, h, 5), wood, { depth: 5 });
  const eaves = (cx: number, top: number, scale: number) =>
    at(cx, top, scale, soft(path(EAVES), roof, { depth: 8, shade: '#5a1050' }));
  const wings = bothSides(
    side =>
      beam(side * 190 - 11, -300, 22, 300) +
      beam(side * 145 - 60, -296, 120, 22) +
      eaves(side * 160, -314, 0.62),
  );
  const middle =
    bothSides(side => beam(side * 104 - 14, -400, 28, 400)) +
    beam(-130, -396, 260, 22) +
    beam(-120, -346, 240, 18) +
    soft(box(-44, -380, 88, 42, 8), GOLD, { depth: 5 }) +
    eaves(0, -412, 1.12);
  return at(x, y, size, wings + middle);
}

/** Draws a fire bowl on a column that reaches down to `ground`. The middle of the bowl's rim is at x, y. */
export const brazier = (x: number, y: number, ground: number) =>
  glow(x, y - 16, 70, [
    ['#fff0a8', 0, 0.9],
    ['#ff9a1f', 1, 0],
  ]) +
  soft(box(x - 12, y + 16, 24, ground - y, 6), ['#ffd9b0', '#e8907a'], { depth: 5 }) +
  soft(path(`M${x - 32} ${y} h64 c0 38 -64 38 -64 0Z`), GOLD, { depth: 5, shade: '#a8430f' }) +
  oval(x, y, 31, 6, 'fill="#ff7a2a"');
