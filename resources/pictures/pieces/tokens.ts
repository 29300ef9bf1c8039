// The tokens on the belts of a sect's members. Higher posts have finer tokens.
import { bothSides, pathOnSide } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { LACQUER, stroke } from './masonry.ts';
import { type Metal, metal } from './treasures.ts';

const WOOD = ['#f0c48c', '#c4834a', '#96582c', '#5c3018'];
const LACQUER_BLACK = ['#8a82d0', '#4a4290', '#2b2456', '#1c1546'];

/**
 * The tokens from the lowest to the highest post: colours of the face, metal of the rim, and number of feathers on each wing.
 */
const TOKENS: [face: Tones, rim: Metal, feathers: number][] = [
  [WOOD, 'copper', 0],
  [PALETTE.jade, 'copper', 0],
  [PALETTE.jade, 'silver', 1],
  [PALETTE.blue, 'silver', 1],
  [PALETTE.blue, 'gold', 2],
  [PALETTE.violet, 'gold', 2],
  [LACQUER_BLACK, 'gold', 3],
  [PALETTE.red, 'gold', 3],
];
const TABLET =
  'M0 -36 C8 -28 26 -30 26 -16 V22 Q26 30 16 33 L0 38 L-16 33 Q-26 30 -26 22 V-16 C-26 -30 -8 -28 0 -36Z';
const FEATHERS = [
  'M20 20 C34 22 42 14 44 4 C36 6 28 4 20 2Z',
  'M20 6 C38 8 48 -2 50 -16 C40 -12 30 -12 20 -12Z',
  'M20 -8 C38 -10 48 -22 47 -38 C38 -30 28 -28 18 -24Z',
];

/** Draws the token of a post in a square of 100 px. `rank` is 0 for the lowest post. */
export function postToken(rank: number) {
  const [face, rim, feathers] = TOKENS[rank];
  const wings = FEATHERS.slice(0, feathers).map(d =>
    bothSides(side => metal(path(pathOnSide(side, d)), rim, 2)),
  );
  const body =
    wings.join('') +
    stroke('M0 -36 C-12 -50 12 -50 0 -36', LACQUER[1], 3.5) +
    soft(path('M-4 36 H4 L8 50 H-8Z'), LACQUER, { depth: 2 }) +
    metal(path(TABLET), rim, 3) +
    group(toned(path(TABLET), face, { depth: 6 }), 'translate(0 1) scale(.82)') +
    metal(oval(0, -20, 3.5), rim, 1) +
    title('令', 0, 17, 30, { fill: ['#ffffff', PALETTE.gold[0]], edge: face[3] });
  return shadow(group(body, 'translate(50 49)'), { down: 2, spread: 2, alpha: 0.28 });
}
