// Medals for the first three places of a ranking.
import { bothSides, pathOnSide, points } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { group, oval, path, shadow, soft } from '../kit/soft.ts';
import { type Picture, squareWithShadow } from '../picture.ts';
import { scaledFrom100 } from '../pieces/things.ts';
import { METALS, type Metal, metal } from '../pieces/treasures.ts';

/**
 * Composes a medal for each of the three places and lists it under two names, which gives six
 * pictures. The order of this list is the order of the places, because rankMark takes the entry at
 * rank - 1. rankMark draws in a space of 100 units, and scaledFrom100 fits the result to the size
 * that the picture asks for.
 */
const RANKS: Metal[] = ['gold', 'silver', 'copper'];
const CROWN = 'M29 34 L23 10 L39 19 L50 3 L61 19 L77 10 L71 34Z';

/** Draws a medal under a small crown. */
function rankMark(rank: number) {
  const kind = RANKS[rank - 1];
  const { edge } = METALS[kind];
  const tails = bothSides(side =>
    soft(path(pathOnSide(side, 'M10 76 L28 62 L48 88 L34 88 L28 100Z')), PALETTE.red.slice(1, 3), {
      depth: 3,
    }),
  );
  // The pearls sit on the three tips of CROWN, so a change to that outline needs the same change
  // here.
  const pearls = points('23 10, 50 4, 77 10').map(([x, y]) => metal(oval(x, y, 5), kind, 2));
  // Later parts cover earlier ones. The tails are drawn around x = 0, so they are first moved to
  // the middle at 50.
  return (
    group(tails, 'translate(50 0)') +
    metal(path(CROWN), kind) +
    pearls.join('') +
    shadow(metal(oval(50, 59, 35), kind, 8), { down: 0, spread: 1.5, colour: edge, alpha: 0.6 }) +
    oval(50, 59, 28, 28, `fill="none" stroke="${edge}" stroke-width="2" opacity=".3"`) +
    title(String(rank), 50, 75, 47, { edge, edgeWidth: 4.7 })
  );
}

/** Each medal exists under two names, because the rankings use both. */
export const ranks: Picture[] = [1, 2, 3].flatMap(rank =>
  [String(rank), `rankhat_${rank - 1}`].map(name =>
    squareWithShadow(name, 72, (x, y, size) => scaledFrom100(x, y, size, rankMark(rank))),
  ),
);
