// Emblems for what the icon set has only in its modern form. All take the left top corner and a size.
import { taper } from '../kit/bands.ts';
import { PALETTE, type Tones } from '../kit/palette.ts';
import { box, group, oval, path, soft } from '../kit/soft.ts';
import { onHundred } from './things.ts';
import { metal } from './treasures.ts';

const lacquered = (shape: string, tones: Tones, depth = 5) =>
  soft(shape, tones.slice(0, 3), { depth, shade: tones[3] });
const cord = (d: string) => path(d, 'fill="none" stroke="#b4520a" stroke-width="3" stroke-linecap="round"');
const PLUMAGE = ['#ffffff', '#e6e0ff'];

export const rattleDrum = (x: number, y: number, size: number) =>
  onHundred(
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
  onHundred(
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

/** In flight, to the upper left. */
export const craneEmblem = (x: number, y: number, size: number) =>
  onHundred(
    x,
    y,
    size,
    cord('M70 70 L98 88 M66 73 L92 96') +
      soft(path('M50 54 C52 26 72 8 98 8 C98 34 88 56 68 64Z'), ['#4a4290', '#2b2456'], { depth: 3 }) +
      soft(path('M48 56 C50 32 66 16 88 13 C88 34 80 54 66 62Z'), PLUMAGE, { depth: 5 }) +
      soft(path('M66 56 C80 56 90 64 94 76 C82 78 72 76 62 72Z'), ['#4a4290', '#2b2456'], { depth: 3 }) +
      soft(path(taper('44 62, 30 52, 27 38, 21 28', [16, 10, 8, 9])), ['#4a4290', '#2b2456'], { depth: 2 }) +
      group(soft(oval(56, 64, 23, 14), PLUMAGE, { depth: 6 }), 'rotate(14 56 64)') +
      metal(path('M15 22 L-2 26 L15 31Z'), 'gold', 2) +
      soft(oval(21, 26, 9.5, 8.5), PLUMAGE, { depth: 3 }) +
      lacquered(oval(21, 19.5, 6, 4), PALETTE.red, 2) +
      oval(18, 26, 1.8, 1.8, 'fill="#2b2456"'),
  );
