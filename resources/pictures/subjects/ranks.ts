// Marks of the first three in a ranking.
import { bothSides, onSide, points } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, group, oval, path, soft } from '../kit/soft.ts';
import { type Picture, standing } from '../picture.ts';
import { onHundred } from '../pieces/things.ts';
import { METALS, type Metal, metal } from '../pieces/treasures.ts';

const RANKS: Metal[] = ['gold', 'silver', 'copper'];
const CROWN = 'M16 82 L8 32 L32 48 L50 16 L68 48 L92 32 L84 82Z';

const numeral = (rank: number, base: number, size: number) =>
  title(String(rank), 50, base, size, { edge: METALS[RANKS[rank - 1]].edge, edgeWidth: size * 0.1 });

function medal(rank: number) {
  const kind = RANKS[rank - 1];
  const tails = bothSides(side =>
    soft(path(onSide(side, 'M2 70 L24 58 L38 90 L24 88 L16 99Z')), PALETTE.red.slice(1, 3), { depth: 3 }),
  );
  const ring = oval(
    50,
    42,
    31,
    31,
    `fill="none" stroke="${METALS[kind].edge}" stroke-width="2" opacity=".3"`,
  );
  return group(tails, 'translate(50 0)') + metal(oval(50, 42, 40), kind, 8) + ring + numeral(rank, 59, 50);
}

function hat(rank: number) {
  const kind = RANKS[rank - 1];
  const pearls = points('9 29, 50 14, 91 29').map(([x, y]) => metal(oval(x, y, 8), kind));
  return (
    metal(path(CROWN), kind, 7) +
    pearls.join('') +
    metal(box(12, 78, 76, 13, 6.5), kind) +
    numeral(rank, 75, 40)
  );
}

export const ranks: Picture[] = [1, 2, 3].flatMap(rank => [
  standing(String(rank), 72, (x, y, size) => onHundred(x, y, size, medal(rank))),
  standing(`rankhat_${rank - 1}`, 72, (x, y, size) => onHundred(x, y, size, hat(rank))),
]);
