// Things that players can win. The functions take the top left corner and a size.
import { points } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { coin, METAL_SHADING, packet, scaledFrom100 } from './things.ts';

export const METALS = {
  copper: { tones: ['#ffdcbc', '#eea06a', '#c4683a'], edge: '#7a3418' },
  silver: { tones: ['#ffffff', '#d5dcf2', '#97a3cf'], edge: '#4a5590' },
  gold: { tones: ['#fff3a8', '#ffc531', '#f58a12'], edge: METAL_SHADING.shade },
};
export type Metal = keyof typeof METALS;
export const metal = (shape: string, kind: Metal, depth = 4) =>
  soft(shape, METALS[kind].tones, { ...METAL_SHADING, depth, shade: METALS[kind].edge });
const painted = (shape: string, tones: Tones, depth = 7) =>
  toned(shape, tones, { depth, shadeAlpha: 0.55, lightAlpha: 0.7 });
const lying = (art: string) => shadow(art, { down: 2, spread: 1.5, colour: '#7a2a10', alpha: 0.4 });

/** The coins of a small, a medium and a large pile, as 'x y size'. */
const PILES = [
  '8 26 56, 38 32 56',
  '25 8 52, 2 42 52, 46 42 52',
  '30 2 40, 13 27 40, 47 27 40, 0 54 40, 60 54 40, 29 56 42',
];
/** Draws a pile of coins. `amount` goes from 1 (small) to 3 (large). */
export const coinPile = (x: number, y: number, size: number, amount: number) =>
  scaledFrom100(
    x,
    y,
    size,
    points(PILES[amount - 1])
      .map(([left, top, side], i) => lying(coin(left, top, side, ((i * 37) % 40) - 20)))
      .join(''),
  );
export const packetPile = (x: number, y: number, size: number) =>
  scaledFrom100(x, y, size, packet(-4, 18, 68, -20) + packet(36, 18, 68, 20) + lying(packet(10, 12, 80)));

const CHEST_WOODS: Record<Metal, Tones> = {
  copper: ['#d9996a', '#b0653c', '#87432a', '#4a1f14'],
  silver: PALETTE.blue,
  gold: PALETTE.red,
};
const LID = 'M7 52 V40 C7 22 18 14 32 14 H68 C82 14 93 22 93 40 V52Z';
const RAISED_LID = 'M12 52 L7 20 C6 9 14 4 24 4 H76 C86 4 94 9 93 20 L88 52Z';
function closedLid(kind: Metal) {
  const bands = metal(box(19, 10, 12, 44), kind, 3) + metal(box(69, 10, 12, 44), kind, 3);
  return painted(path(LID), CHEST_WOODS[kind]) + clipped(path(LID), bands);
}
const raisedLid = (kind: Metal) =>
  metal(path(RAISED_LID), kind) +
  group(
    soft(path(RAISED_LID), CHEST_WOODS[kind].slice(2), { lightAlpha: 0.1 }),
    'translate(7 6) scale(.86)',
  ) +
  glow(50, 44, 40, ['#fff', ['#ffe27a', 0.4, 0.8], ['#ffe27a', 1, 0]]) +
  points('36 22 28, 14 32 26, 60 32 26, 30 36 24, 46 36 24')
    .map(([left, top, side]) => lying(coin(left, top, side)))
    .join('');
/** Draws the lower half of a chest, without its lid. */
function trunk(kind: Metal) {
  const body =
    painted(box(10, 50, 80, 42, 9), CHEST_WOODS[kind]) +
    metal(box(19, 52, 12, 41, 3), kind, 3) +
    metal(box(69, 52, 12, 41, 3), kind, 3);
  const lock = lying(metal(box(38, 42, 24, 27, 9), kind)) + painted(oval(50, 55, 6.5), PALETTE.jade, 3);
  const rim = lying(metal(box(4, 47, 92, 10, 5), kind, 3));
  return body + rim + lock;
}
export const chestTrunk = (x: number, y: number, size: number, kind: Metal) =>
  scaledFrom100(x, y, size, trunk(kind));
export const chestLid = (x: number, y: number, size: number, kind: Metal, open = false) =>
  scaledFrom100(x, y, size, open ? raisedLid(kind) : closedLid(kind));
export const chest = (x: number, y: number, size: number, kind: Metal, open = false) =>
  chestLid(x, y, size, kind, open) + chestTrunk(x, y, size, kind);

const INGOT_OUTLINE = 'M3 36 C16 36 28 52 50 52 C72 52 84 36 97 36 C99 62 80 86 50 86 C20 86 1 62 3 36Z';
export const ingot = (x: number, y: number, size: number) =>
  scaledFrom100(
    x,
    y,
    size,
    soft(oval(50, 42, 46, 13), ['#f08a1c', '#ffc93f'], { ...METAL_SHADING, depth: 3 }) +
      metal(oval(50, 42, 24, 24), 'gold', 7) +
      lying(metal(path(INGOT_OUTLINE), 'gold', 9)) +
      path(
        'M62 62 C72 59 80 53 86 48',
        'fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round" opacity=".7"',
      ),
  );

const PIECE_OUTLINE =
  'M14 28 H36 C26 4 66 4 56 28 H78 V48 C102 38 102 78 78 68 V90 H14 V68 C36 76 36 40 14 48Z';
/** Draws a puzzle piece with a prize on it. Players collect such pieces to win the whole prize. */
export const piece = (x: number, y: number, size: number, tones: Tones, prize: string) =>
  scaledFrom100(x, y, size, painted(path(PIECE_OUTLINE), tones) + lying(prize));
