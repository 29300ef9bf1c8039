// Things on the near ground of a landscape, such as boulders, leaves and flowers.
import { type PointList, points } from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { blur, group, oval, path, soft } from '../pictures/kit/soft.ts';

type Thing = (x: number, y: number, size: number) => string;

const shade = (width: number) =>
  blur(oval(-width / 8, 2, width, width / 5, 'fill="#2b2456" opacity=".22"'), width / 14);

/** Draws a thing at each place in `spots`, which lists 'x y size'. */
export const scattered = (spots: PointList, thing: Thing) =>
  points(spots)
    .map(([x, y, size]) => thing(x, y, size))
    .join('');

/** Draws a boulder. `cap` are the colours of the moss or snow on top. */
export const boulder =
  (tones: Tones, cap?: Tones): Thing =>
  (x, y, size) =>
    group(
      shade(78) +
        soft(path('M-66 0 C-76 -44 -40 -84 4 -80 C46 -76 74 -40 64 0 Q0 14 -66 0Z'), tones, { depth: 13 }) +
        (cap
          ? soft(
              path('M-56 -48 C-34 -96 40 -94 56 -48 Q38 -36 22 -50 Q2 -32 -18 -50 Q-38 -36 -56 -48Z'),
              cap,
              { depth: 6 },
            )
          : ''),
      `translate(${x} ${y}) scale(${size})`,
    );

/** Draws flat stones that lead from the avatar's seat to the lower edge of the picture. */
export const steppingStones = (tones: Tones) =>
  scattered(
    '392 1150 0.5, 440 1192 0.62, 418 1246 0.74, 462 1312 0.86, 412 1392 1, 340 1478 1.14, 392 1576 1.3',
    (x, y, size) =>
      group(
        shade(74) + soft(oval(0, -4, 70, 22), tones, { depth: 7 }),
        `translate(${x} ${y}) scale(${size})`,
      ),
  );

const MAPLE_LEAF = 'M0 10 L-15 8 L-10 2 L-19 -8 L-7 -6 L0 -20 L7 -6 L19 -8 L10 2 L15 8Z';
const FALLEN = ['#e8483a', '#fff0a8', '#c9303f'];

export const fallenLeaf: Thing = (x, y, size) =>
  group(
    path(MAPLE_LEAF, `fill="${FALLEN[Math.floor(x) % FALLEN.length]}" opacity=".8"`),
    `translate(${x} ${y}) scale(${size} ${size * 0.6}) rotate(${(x * 7) % 360})`,
  );

export const blossom: Thing = (x, y, size) =>
  group(
    [0, 60, 120].map(turn => group(oval(0, 0, 4, 11, 'fill="#fff"'), `rotate(${turn})`)).join('') +
      oval(0, 0, 4, 4, 'fill="#ffc93f"'),
    `translate(${x} ${y}) scale(${size} ${size * 0.7})`,
  );

/** Draws a wavy line, as wind or water leaves it in sand or snow. */
export const drift =
  (colour: string): Thing =>
  (x, y, size) =>
    group(
      path(
        'M-60 0 Q-30 -12 0 -2 T60 -4',
        `fill="none" stroke="${colour}" stroke-width="4" stroke-linecap="round" opacity=".4"`,
      ),
      `translate(${x} ${y}) scale(${size})`,
    );
