// Ears, horns, snouts and hats of the gods and spirits among the companions. Coordinates are those of `face.ts`.
import {
  bandSections,
  bothSides,
  type PointList,
  pathOnSide,
  points,
  pointsOnSide,
  taperedBand,
} from '../pictures/kit/bands.ts';
import type { Tones } from '../pictures/kit/palette.ts';
import { box, group, oval, path, soft } from '../pictures/kit/soft.ts';
import { GEM, GOLD, gem, gold } from './crown.ts';
import { SKIN } from './face.ts';
import { sword } from './seat.ts';

const ROSY = ['#ffd0d9', '#f7929f'];
const IVORY = ['#fffdf2', '#f0d9a8', '#c49a5f'];

const pair = (way: PointList, widths: number[], tones: Tones, depth = 5) =>
  bothSides(side => soft(path(taperedBand(pointsOnSide(way, side), widths)), tones, { depth }));
const linedEars = (way: PointList, widths: number[], fur: Tones) =>
  pair(way, widths, fur, 6) +
  bothSides(side => {
    const lining = widths.map(width => width * 0.5);
    return soft(path(taperedBand(pointsOnSide(way, side), lining, { part: [0.1, 0.88] })), ROSY, {
      depth: 3,
    });
  });

export const rabbitEars = () =>
  linedEars('30 -92, 44 -128, 56 -164, 64 -190', [24, 42, 36, 6], ['#ffffff', '#e9e4f7']);
export const pigEars = () => linedEars('54 -52, 92 -56, 120 -22, 124 24', [34, 58, 48, 4], SKIN.pink.tones);
export const cattleEars = (fur: Tones) => linedEars('64 -14, 94 -16, 126 -2', [20, 36, 4], fur);
export const roundEars = (fur: Tones, x: number, y: number, r: number) =>
  bothSides(
    side =>
      soft(oval(side * x, y, r), fur, { depth: 6 }) +
      soft(oval(side * (x + 3), y, r * 0.6), ROSY, { depth: 4 }),
  );
const GREAT_EAR = 'M56 -50 C110 -104 168 -62 158 0 C152 52 112 84 66 48Z';
export const elephantEars = () =>
  bothSides(side => {
    const ear = path(pathOnSide(side, GREAT_EAR));
    return (
      soft(ear, SKIN.pale.tones, { depth: 9 }) + group(soft(ear, ROSY), `translate(${side * 24} 0) scale(.7)`)
    );
  });

export const snout = () =>
  soft(oval(0, 31, 23, 15.5), ['#ffc4cc', '#f58598'], { depth: 5, shade: SKIN.pink.shade }) +
  bothSides(side => oval(side * 8.5, 31, 3.8, 6, 'fill="#a83552"'));
export const trunk = () =>
  pair('22 48, 36 66, 54 66', [13, 11, 1], IVORY, 3) +
  soft(
    path(taperedBand('0 20, 0 52, 6 86, 30 98, 44 80', [26, 30, 24, 19, 17])) +
      oval(0, 22, 13) +
      oval(44, 80, 8.5),
    SKIN.pale.tones,
    { depth: 5 },
  );
export const whiskers = () =>
  oval(0, 32, 7, 5, 'fill="#7a3a3f"') +
  bothSides(side =>
    ['38 34, 60 29, 84 28', '38 41, 60 42, 82 48']
      .map(way => path(taperedBand(pointsOnSide(way, side), [1, 2.4, 0.4]), 'fill="#6a3a2c"'))
      .join(''),
  );
export const noseRing = () => oval(0, 43, 9, 8, `fill="none" stroke="${GOLD[1]}" stroke-width="4"`);
export const thirdEye = () =>
  gold(path('M0 -56 C11 -46 11 -34 0 -24 C-11 -34 -11 -46 0 -56Z'), 2) +
  oval(0, -40, 3.4, 7, 'fill="#24306f"');

export const bullHorns = () => pair('50 -78, 96 -88, 120 -120, 108 -162', [36, 32, 22, 1], IVORY);
export const ramHorns = () =>
  pair('34 -92, 74 -116, 112 -86, 106 -44, 82 -46, 88 -68', [26, 34, 30, 22, 15, 2], IVORY);
export const antlers = (tones: Tones) =>
  pair('52 -126, 76 -130, 94 -122', [10, 9, 1], tones, 3) +
  pair('34 -92, 48 -124, 68 -150, 70 -178', [15, 13, 11, 2], tones, 3);

export function mane(tones: Tones) {
  const tuft = (i: number) =>
    group(
      soft(path(taperedBand('0 -60, 6 -104, -8 -142', [50, 54, 2])), tones, { depth: 7 }),
      `rotate(${i * 24 - 144})`,
    );
  return group(Array.from({ length: 13 }, (_, i) => tuft(i)).join(''), 'translate(0 -8)');
}
/** Draws fur around the head, with a heart-shaped opening for the face. */
export const furHood = (tones: Tones) =>
  soft(
    path(
      'M-52 60 C-96 30 -92 -104 0 -106 C92 -104 96 30 52 60 C62 40 58 26 63 6 C70 -48 22 -58 0 -34 C-22 -58 -70 -48 -63 6 C-58 26 -62 40 -52 60Z',
    ),
    tones,
    { depth: 9, shade: '#7a3a10' },
  );
export const stripes = () =>
  [
    '0 -92, 10 -92, 24 -89',
    '0 -77, 9 -77, 19 -75',
    '0 -62, 10 -62, 24 -64',
    '1 -96, 1 -78, 1 -58',
    '77 -46, 68 -48, 54 -58',
    '79 -14, 72 -16, 60 -12',
    '73 22, 64 20, 52 24',
  ]
    .map(way => pair(way, [9, 8, 2], ['#5c3020', '#3a1d18'], 1))
    .join('');
/** Draws the tall bald forehead of the god of long life. */
export const highBrow = () =>
  soft(
    path('M-66 -36 C-84 -90 -56 -128 0 -128 C56 -128 84 -90 66 -36 C40 -48 -40 -48 -66 -36Z'),
    [SKIN.fair.tones[0], SKIN.fair.tones[1]],
    { depth: 5, shade: SKIN.fair.shade, shadeAlpha: 0.16 },
  ) +
  [-64, -78]
    .map(y =>
      path(
        taperedBand(`-28 ${y}, 0 ${y - 6}, 28 ${y}`, [0.4, 2.6, 0.4]),
        `fill="${SKIN.fair.line}" opacity=".35"`,
      ),
    )
    .join('');
/** Draws a gold headband that curls up at the forehead. */
export const fillet = () =>
  pair('76 -48, 46 -64, 12 -64, 7 -78, 19 -84, 22 -75', [9, 10, 10, 9, 7, 4], GOLD, 3);
export const plumes = () =>
  pair('14 -100, 34 -160, 92 -186, 146 -150, 160 -92', [5, 10, 13, 10, 1], ['#ffb45c', '#e83f52'], 3);

export const veil = (tones: Tones) =>
  soft(
    path(
      'M0 -160 C60 -152 104 -70 108 30 C112 110 130 170 140 220 L-140 220 C-130 170 -112 110 -108 30 C-104 -70 -60 -152 0 -160Z',
    ),
    tones,
    {
      depth: 14,
    },
  );

const LEAF = 'M-19 0 L-22 -44 C-16 -58 -6 -60 0 -72 C6 -60 16 -58 22 -44 L19 0Z';
/** Draws the crown of a high monk, which has five pointed leaves. */
export const mitre = (face: Tones) =>
  [-2, 2, -1, 1, 0]
    .map(i =>
      group(
        gold(path(LEAF)) +
          group(soft(path(LEAF), face, { depth: 4 }), 'translate(0 -7) scale(.72)') +
          gem(0, -32, 5, GEM.green),
        `translate(${i * 27} ${-60 + i * i * 3.5}) rotate(${i * 11})`,
      ),
    )
    .join('') + gold(path(taperedBand('-72 -40, -38 -54, 0 -58, 38 -54, 72 -40', [11, 13, 13, 13, 11])));

export const helmet = (metal: Tones, tuft: Tones) =>
  soft(path(taperedBand('0 -118, 2 -152, 26 -174, 52 -160', [10, 30, 24, 1])), tuft, { depth: 5 }) +
  pair('72 -40, 98 -66, 112 -112', [26, 28, 1], metal) +
  soft(
    path(
      'M-82 -14 C-94 -84 -50 -122 0 -126 C50 -122 94 -84 82 -14 C66 -44 30 -60 0 -46 C-30 -60 -66 -44 -82 -14Z',
    ),
    metal,
    {
      depth: 10,
      lightAlpha: 0.9,
    },
  ) +
  gold(
    path(taperedBand('-82 -16, -48 -48, -16 -53, 0 -47, 16 -53, 48 -48, 82 -16', [8, 10, 10, 11, 10, 10, 8])),
  ) +
  gem(0, -80, 11, GEM.red);

/** Draws a ruler's hat: a flat board with strings of pearls at both ends. */
export const rulerCap = (tones: Tones) =>
  soft(path('M-58 -74 L-48 -136 L48 -136 L58 -74 C26 -88 -26 -88 -58 -74Z'), tones, { depth: 7 }) +
  gem(0, -106, 10, GEM.red) +
  gold(box(-92, -148, 184, 15, 7)) +
  points('-84, -66, 66, 84')
    .map(([x]) => soft([0, 1, 2, 3, 4].map(i => oval(x, -126 + i * 12, 5)).join(''), GEM.green, { depth: 2 }))
    .join('');

export const prayerBeads = (tones: Tones) =>
  bandSections('-58 90, -54 136, 0 182, 54 136, 58 90', [1, 1], 10)
    .map(({ x, y }) => soft(oval(x, y, 13), tones, { depth: 5 }))
    .join('');
export const sprout = () =>
  pair('0 -100, 22 -134, 62 -134', [4, 30, 1], ['#b5f09a', '#35a575']) +
  soft(path(taperedBand('0 -76, 2 -110, 0 -150', [12, 7, 5])), ['#8fd98a', '#35a575'], { depth: 2 }) +
  points('-10 -152, 10 -152, 0 -166')
    .map(([x, y]) => soft(oval(x, y, 10), GEM.red, { depth: 4 }))
    .join('');
export const hairLoops = (tones: Tones) =>
  pair('8 -100, 20 -160, 52 -176, 66 -140, 30 -96', [16, 17, 18, 17, 16], tones.slice(1));
export const bunRibbons = () => pair('66 -80, 98 -70, 104 -36, 126 -16', [10, 16, 13, 1], GEM.red, 3);

/** Draws a traveller's straw hat that hangs behind the head. */
export function strawHat() {
  const line = 'fill="none" stroke="#a05f22" stroke-width="4" opacity=".5"';
  const edges = [0.84, 0.68, 0.52].map(share => oval(0, 0, 160 * share, 138 * share, line));
  const straws = Array.from({ length: 24 }, (_, i) =>
    path('M0 -70 L0 -134', `${line} transform="rotate(${i * 15})"`),
  );
  const brim = soft(oval(0, 0, 160, 138), ['#fff3c4', '#f3cc6c', '#c98f3e'], { depth: 12, shade: '#7a4a1c' });
  return group(brim + edges.join('') + straws.join(''), 'translate(0 48)');
}
/** Draws a sword that is carried on the back. Only its hilt is visible, above the shoulder. */
export const backSword = () => group(sword(128), 'translate(116 2) rotate(212) scale(2.3)');
