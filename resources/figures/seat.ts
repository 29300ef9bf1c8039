// Seats of the figures. Each has a part behind the body and a part in front of it. The lower edge is at y 512.
import {
  bothSides,
  fold,
  type Point,
  type PointList,
  points,
  type Side,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { blur, clippedToPath, group, oval, path, soft } from '../pictures/kit/soft.ts';
import type { Seat } from './person.ts';

/** Draws a lotus petal that stands on 0 0 and ends in a soft point. */
function petal([deep, middle, pale]: Tones, w: number, h: number, depth = 8) {
  const curves = [
    `C${-w * 0.4} 4 ${-w * 0.56} ${-h * 0.2} ${-w * 0.5} ${-h * 0.46}`,
    `C${-w * 0.44} ${-h * 0.68} ${-w * 0.13} ${-h * 0.84} 0 ${-h}`,
    `C${w * 0.13} ${-h * 0.84} ${w * 0.44} ${-h * 0.68} ${w * 0.5} ${-h * 0.46}`,
    `C${w * 0.56} ${-h * 0.2} ${w * 0.4} 4 0 4Z`,
  ];
  const d = `M0 4 ${curves.join(' ')}`;
  const veins = [-0.2, 0, 0.2]
    .map(k =>
      path(
        taperedBand(
          `${k * w * 0.7} 0, ${k * w * 1.3} ${-h * 0.42}, ${k * w * 0.5} ${-h * 0.8}`,
          [0.4, 2, 0.3],
        ),
        `fill="${deep}" opacity=".28"`,
      ),
    )
    .join('');
  return (
    soft(path(d), [deep, [middle, 0.36], [pale, 0.85], pale], {
      depth,
      shade: deep,
      shadeAlpha: 0.5,
      lightAlpha: 0.95,
    }) + clippedToPath(d, veins)
  );
}
const row = (tones: Tones, spots: PointList) =>
  pairs(spots)
    .map(([x, y, turn, w, h]) => group(petal(tones, w, h), `translate(${x} ${y}) rotate(${turn})`))
    .join('');
/** Reads 'x y turn width height' entries, and adds a mirrored copy of each entry. Entries in the middle (x 0) stay single. */
const pairs = (spots: PointList) =>
  points(spots).flatMap(([x, y, turn, w, h]) => {
    const right = [x, y, turn, w, h];
    return x ? [[-x, y, -turn, w, h], right] : [right];
  });

/** Colours of lotus seats, each from deep to pale. */
export const PETALS = {
  green: ['#2fae7f', '#8fe0b0', '#f6ffe8'],
  ice: ['#5fa8f5', '#b5dcff', '#ffffff'],
  violet: ['#8a78f5', '#c4b6ff', '#ffffff'],
  gold: ['#ff9a1c', '#ffd257', '#fffbe0'],
};
export function lotus(tones: Tones = ['#f2559c', '#ff9cc8', '#fff1f6']) {
  return {
    back: row(tones, '176 490 42 62 88, 148 480 27 72 106, 104 474 14 74 112'),
    front:
      blur(oval(0, 506, 160, 9, 'fill="#3a1a66" opacity=".3"'), 5) +
      row(tones, '160 500 60 60 72, 146 504 44 74 80') +
      row(tones, '78 508 18 80 76, 26 510 5 80 78') +
      row(tones, '112 508 37 80 80, 54 512 13 84 80, 0 513 0 86 82'),
  };
}

const puff = ([x, y, , rx, ry]: Point, [light, dark]: Tones) =>
  soft(oval(x, y, rx, ry), [light, light, dark], {
    depth: Math.min(rx, ry) * 0.5,
    shade: dark,
    shadeAlpha: 0.75,
    lightAlpha: 1,
  });
const CURL = 'M-15 7 C6 10 12 -6 0 -7 C-8 -7 -7 3 0 1.6';
const curl = (x: number, y: number, r: number, side: Side, colour: string) =>
  group(
    path(
      CURL,
      `fill="none" stroke="${colour}" stroke-width="${34 / r}" stroke-linecap="round" opacity=".75"`,
    ),
    `translate(${x} ${y}) scale(${(side * r) / 10} ${r / 10})`,
  );
export function cloud(tones: Tones = ['#ffffff', '#bfb4f2']): Seat {
  const puffs = (spots: PointList) =>
    pairs(spots)
      .map(spot => puff(spot, tones))
      .join('');
  return {
    back: puffs('150 440 0 64 40, 188 456 0 44 30'),
    front:
      puffs('188 478 0 46 28, 128 482 0 56 32, 62 487 0 56 30, 0 490 0 56 28') +
      bothSides(side => curl(side * 132, 482, 15, side, tones[1]) + curl(side * 52, 488, 12, side, tones[1])),
  };
}

/** Draws a round woven mat, the seat of a beginner. */
export function mat([light, middle, deep]: Tones = ['#f7dfa4', '#dcae62', '#a8713a']) {
  const plait = Array.from({ length: 19 }, (_, i) => {
    const a = (Math.PI * (i + 0.5)) / 19;
    const along = (Math.atan2(40 * Math.cos(a), 176 * Math.sin(a)) * 180) / Math.PI;
    return group(
      soft(oval(0, 0, 17, 8.5), [light, middle, deep], { depth: 4, shade: '#6a3a18', shadeAlpha: 0.5 }),
      `translate(${-Math.cos(a) * 176} ${462 + Math.sin(a) * 38}) rotate(${along - 30 * Math.sin(a)})`,
    );
  }).join('');
  return {
    back:
      blur(oval(0, 502, 150, 9, 'fill="#3a1a46" opacity=".35"'), 5) +
      soft(oval(0, 464, 182, 38), [light, middle, deep], { depth: 12, shade: '#6a3a18' }) +
      plait,
    front: '',
  };
}
export function cushion([light, middle, deep]: Tones = ['#bfe0ff', '#5f97dc', '#2f5cae']) {
  const d =
    'M-176 466 C-190 446 -150 436 0 436 C150 436 190 446 176 466 C196 488 168 504 128 504 C60 510 -60 510 -128 504 C-168 504 -196 488 -176 466Z';
  const tassel = (side: Side) =>
    soft(
      path(taperedBand(`${side * 176} 484, ${side * 186} 496, ${side * 184} 514`, [5, 12, 9])),
      ['#ffe9a8', '#f0a12c'],
      { depth: 3 },
    );
  return {
    back:
      soft(path(d), [light, middle, deep], { depth: 14, shade: deep, shadeAlpha: 0.6 }) +
      clippedToPath(
        d,
        fold('-150 480, -70 490, 0 490', 7, deep) + fold('40 492, 100 488, 156 478', 7, deep),
      ) +
      path(taperedBand('-178 468, -90 482, 0 485, 90 482, 178 468', [3, 5, 5, 5, 3]), 'fill="#ffe08a"') +
      bothSides(tassel),
    front: '',
  };
}

/** Draws a straight sword that points up. Its guard is at 0 0. */
export function sword(
  length = 130,
  [light, middle, deep]: Tones = ['#ffffff', '#bfe0ff', '#5f8fdc'],
  hilt: Tones = ['#fff0b0', '#f0a12c'],
) {
  const blade = `M-7 0 L-6 ${-length * 0.84} L0 ${-length} L6 ${-length * 0.84} L7 0Z`;
  return (
    soft(path(blade), [light, middle], { depth: 2.5, shade: deep, shadeAlpha: 0.6 }) +
    path(`M0 0 L0 ${-length + 3} L-5.4 ${-length * 0.83} L-6 0Z`, `fill="${deep}" opacity=".42"`) +
    soft(path('M-17 3 C-14 -8 -6 -6 0 -9 C6 -6 14 -8 17 3 C8 9 -8 9 -17 3Z'), hilt, {
      depth: 3,
      shade: '#8a3c10',
    }) +
    soft('<rect x="-4.5" y="5" width="9" height="25" rx="4"/>', ['#4fd6b0', '#12807a'], { depth: 3 }) +
    soft(oval(0, 33, 6.5), hilt, { depth: 3, shade: '#8a3c10' })
  );
}
/** Draws a great sword in the clouds, on which the figure flies. */
export function greatSword() {
  const sky = cloud(['#ffffff', '#a9c8f5']);
  const wisp = (side: Side) =>
    soft(
      path(
        taperedBand(
          `${side * 60} 506, ${side * 130} 500, ${side * 196} 506, ${side * 238} 492`,
          [4, 22, 15, 0.5],
        ),
      ),
      ['#ffffff', '#cfe2ff'],
      { depth: 6, shade: '#8fb4ee' },
    );
  return {
    back:
      `<g opacity=".8">${group(sky.back, 'translate(0 30)')}</g>` +
      blur(oval(0, 486, 210, 16, 'fill="#8fd8ff" opacity=".8"'), 8) +
      group(sword(176, ['#ffffff', '#d9efff', '#5fa0e8']), 'translate(146 474) rotate(-89) scale(1.9 2)'),
    front: bothSides(wisp),
  };
}
