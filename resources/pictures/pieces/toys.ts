// Emblems for things that the icon set shows only in a modern style. All functions take the top left corner and a size.
import { taperedBand } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, clipped, glow, group, oval, path, soft, toned } from '../kit/soft.ts';
import { scaledFrom100 } from './things.ts';
import { metal } from './treasures.ts';

const lacquered = (shape: string, tones: Tones, depth = 5) => toned(shape, tones, { depth });
const cord = (d: string) => path(d, 'fill="none" stroke="#b4520a" stroke-width="3" stroke-linecap="round"');
const PLUMAGE = ['#ffffff', '#e6e0ff'];

export const rattleDrum = (x: number, y: number, size: number) =>
  scaledFrom100(
    x,
    y,
    size,
    metal(box(44, 60, 12, 42, 6), 'gold') +
      cord('M20 36 Q8 40 6 56 M80 36 Q94 32 94 16') +
      lacquered(oval(50, 36, 35), PALETTE.red, 6) +
      soft(oval(50, 36, 25), ['#fffdf6', '#ffdf9a'], { depth: 4, shade: '#e08a1c' }) +
      [0, 90, 180, 270]
        .map(turn => group(oval(50, 27, 6, 8, 'fill="#f4434a"'), `rotate(${turn} 50 36)`))
        .join('') +
      metal(oval(50, 36, 5), 'gold', 2) +
      lacquered(oval(6, 59, 8) + oval(94, 14, 8), PALETTE.jade, 3),
    -14,
  );

export const pinwheel = (x: number, y: number, size: number) =>
  scaledFrom100(
    x,
    y,
    size,
    metal(box(46, 44, 8, 58, 4), 'copper') +
      [PALETTE.red, PALETTE.gold, PALETTE.jade, PALETTE.blue]
        .map((tones, i) =>
          group(lacquered(path('M50 44 V-2 C78 4 82 32 50 44Z'), tones), `rotate(${i * 90 + 20} 50 44)`),
        )
        .join('') +
      metal(oval(50, 44, 8), 'gold', 3),
  );

const NIGHT_SKY = ['#3d2f9e', '#9a6bf0', '#ff9cc8', '#ffe0a8'];
const FAR_PEAKS = 'M24 78 C28 50 38 46 44 68 C50 40 62 36 68 62 C72 52 76 54 78 62 V98 H24Z';
const NEAR_PEAKS = 'M24 70 C32 60 40 70 46 84 C56 72 66 66 78 82 V98 H24Z';

/** Draws the phone that players can win: a gold case, and the moon over mountains on its screen. */
export function prizePhone(x: number, y: number, size: number, turn = 0) {
  const screen = box(28.5, 4.5, 43, 91, 7);
  const wallpaper =
    soft(screen, NIGHT_SKY, { depth: 1, lightAlpha: 0 }) +
    glow(56, 31, 22, [
      ['#fff6d0', 0.3, 0.8],
      ['#fff6d0', 1, 0],
    ]) +
    oval(56, 31, 9, 9, 'fill="#fffdf0"') +
    soft(path(FAR_PEAKS), ['#7a5ce0', '#ffc4dc'], { depth: 1.5, shadeAlpha: 0.1 }) +
    soft(path(NEAR_PEAKS), PALETTE.jade.slice(1), { depth: 1.5 }) +
    path('M28 4 H58 L28 56Z', 'fill="#fff" opacity=".16"') +
    box(43, 7, 14, 3.6, 1.8, 'fill="#1d1446"') +
    box(42, 91.5, 16, 1.2, 0.6, 'fill="#fff" opacity=".9"');
  const body =
    metal(box(73, 24, 3.6, 14, 1.5) + box(23.4, 20, 3.6, 8, 1.5) + box(23.4, 31, 3.6, 8, 1.5), 'gold', 1) +
    metal(box(24.5, 0.5, 51, 99, 11), 'gold', 2) +
    box(27, 3, 46, 94, 8.5, 'fill="#1d1446"') +
    clipped(screen, wallpaper);
  return scaledFrom100(x, y, size, body, turn);
}

/** Draws a crane that flies to the upper left. */
export const craneEmblem = (x: number, y: number, size: number) =>
  scaledFrom100(
    x,
    y,
    size,
    cord('M70 70 L98 88 M66 73 L92 96') +
      soft(path('M50 54 C52 26 72 8 98 8 C98 34 88 56 68 64Z'), ['#4a4290', '#2b2456'], { depth: 3 }) +
      soft(path('M48 56 C50 32 66 16 88 13 C88 34 80 54 66 62Z'), PLUMAGE, { depth: 5 }) +
      soft(path('M66 56 C80 56 90 64 94 76 C82 78 72 76 62 72Z'), ['#4a4290', '#2b2456'], { depth: 3 }) +
      soft(path(taperedBand('44 62, 30 52, 27 38, 21 28', [16, 10, 8, 9])), ['#4a4290', '#2b2456'], {
        depth: 2,
      }) +
      group(soft(oval(56, 64, 23, 14), PLUMAGE, { depth: 6 }), 'rotate(14 56 64)') +
      metal(path('M15 22 L-2 26 L15 31Z'), 'gold', 2) +
      soft(oval(21, 26, 9.5, 8.5), PLUMAGE, { depth: 3 }) +
      lacquered(oval(21, 19.5, 6, 4), PALETTE.red, 2) +
      oval(18, 26, 1.8, 1.8, 'fill="#2b2456"'),
  );
