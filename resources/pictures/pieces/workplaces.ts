// Small work scenes on the sect's lake. Each is drawn in a square of 100 px around 0 0, and has one moving part.
import { PALETTE } from '../kit/palette.ts';
import { box, group, oval, path, soft } from '../kit/soft.ts';
import { wake } from './halls.ts';
import { block, boulders, doorway, LACQUER, placed, redLantern, roof, stroke, TIMBER } from './masonry.ts';
import { metal } from './treasures.ts';

type Box = readonly [x: number, y: number, width: number, height: number];

export interface Workplace {
  ground: () => string;
  /** Draws the moving part, with its hinge at 0 0. */
  moving: () => string;
  hinge: readonly [x: number, y: number];
  /** The areas that the two drawings fill. */
  boxes: { ground: Box; moving: Box };
}

const ROCK = ['#d9d2d6', '#8a84a4'];
const MOSS = ['#d6f5a8', '#4fbf94'];
const islet = () =>
  wake(36, 48, 11) +
  boulders('-30 34 12, 30 34 -12, 0 38 14', ROCK) +
  soft(oval(0, 27, 40, 11), MOSS, { depth: 4, shade: '#0f5a76' });

const logEnd = (x: number, y: number) =>
  soft(oval(x, y, 11), TIMBER, { depth: 2 }) +
  oval(x + 0.5, y, 8, 8, 'fill="#ffe6b4"') +
  oval(x + 0.5, y, 4, 4, 'fill="none" stroke="#dca468" stroke-width="1.6"');

const BANNER = 'M0 -16 C14 -22 24 -8 50 -6 L42 0 L46 6 L34 8 L34 15 L22 13 L18 21 C12 18 6 18 0 22Z';
const pole = () => block(-16, 28, 6, 68, TIMBER) + metal(path('M-16 -51 L-11 -39 H-21Z'), 'gold', 2);
const patrol: Workplace = {
  ground: () =>
    islet() +
    pole() +
    stroke('M6 28 V2 H34 V28', TIMBER[1], 4) +
    metal(oval(20, 15, 10), 'gold', 3) +
    oval(20, 15, 3.5, 3.5, 'fill="#e8861a"') +
    boulders('-24 27 9, -9 29 -7', ROCK),
  moving: () => soft(path(BANNER), LACQUER, { depth: 4 }) + metal(oval(15, 0, 7), 'gold', 2),
  hinge: [-14, -22],
  boxes: { ground: [-52, -53, 104, 107], moving: [-2, -20, 54, 44] },
};

const logsAndStump = () =>
  logEnd(-31, 20) +
  logEnd(-10, 22) +
  logEnd(-21, 2) +
  soft(path('M6 31 C10 24 10 16 10 8 H36 C36 16 36 24 41 31 Q23 37 6 31Z'), TIMBER, { depth: 4 }) +
  oval(23, 8, 13, 5, 'fill="#ffe6b4"');
const felling: Workplace = {
  ground: () => islet() + logsAndStump(),
  moving: () =>
    group(
      block(0, 44, 6, 46, LACQUER) + metal(path('M-4 26 H8 L24 19 Q30 34 22 48 L8 39 H-4Z'), 'silver', 3),
      'rotate(-22)',
    ),
  hinge: [-6, -32],
  boxes: { ground: [-52, -12, 104, 66], moving: [-6, -5, 48, 48] },
};

const fishing: Workplace = {
  ground: () =>
    wake(33, 48, 11) +
    soft(path('M-34 20 C-36 -14 8 -14 6 20Z'), ['#ffeaa0', '#dc9c40'], { depth: 5, shade: '#8a4a1a' }) +
    soft(path('M-14 20 C-14 -4 6 -4 6 20Z'), ['#7a4030', '#a8623a'], { depth: 2 }) +
    soft(path('M-47 8 Q-4 28 40 8 C34 30 22 37 -4 37 C-28 37 -42 30 -47 8Z'), TIMBER, { depth: 5 }) +
    stroke('M-43 13 Q-4 31 36 13', LACQUER[1], 3.5),
  moving: () =>
    stroke('M0 0 Q8 -44 28 -54', TIMBER[1], 3.5) +
    stroke('M28 -54 V-36', '#ffffff', 1.5) +
    soft(
      path('M28 -38 C38 -32 36 -20 30 -15 L35 -7 Q28 -10 21 -7 L26 -15 C20 -20 18 -32 28 -38Z'),
      ['#ffb04a', '#f4434a'],
      { depth: 2 },
    ) +
    oval(30, -31, 1.6, 1.6, 'fill="#3a1a2a"'),
  hinge: [12, 14],
  boxes: { ground: [-52, -8, 104, 60], moving: [-5, -59, 43, 64] },
};

const CAVE = 'M-46 40 C-50 6 -36 -22 -18 -34 C-4 -48 16 -44 26 -28 C42 -18 50 14 46 40 Q0 46 -46 40Z';
const cave: Workplace = {
  ground: () =>
    soft(path(CAVE), ['#bfd4dc', '#7a86b0'], { depth: 8 }) +
    soft(
      path(
        'M-30 -22 C-20 -38 -8 -46 6 -43 C18 -42 24 -32 33 -22 C20 -16 14 -28 2 -23 C-10 -16 -18 -26 -30 -22Z',
      ),
      MOSS,
      { depth: 3 },
    ) +
    doorway(0, 42, 28, 38) +
    roof(0, 0, 62, 15, PALETTE.jade, 0.45) +
    boulders('-38 38 10, 38 39 -9', ROCK) +
    box(-20, 40, 40, 6, 3, 'fill="#efeaf5"'),
  moving: () => redLantern(0, 0, 0.9),
  hinge: [28, -2],
  boxes: { ground: [-51, -47, 101, 96], moving: [-18, -7, 36, 36] },
};

export const WORKPLACES = { patrol, felling, fishing, cave };
/** Size of a work scene on the lake, in px. */
export const WORKPLACE_SIZE = 112;

const hinged = ({ moving, hinge }: Workplace) => placed(hinge[0], hinge[1], moving());

/** The banner and the woodpile without their islands, for views of dry land. */
export const bannerOnPole = () => pole() + hinged(patrol);
export const woodpile = () => logsAndStump() + hinged(felling);

/** Draws the whole scene without movement, with its top left corner at x, y. */
export const workplaceAtRest = (place: Workplace, x: number, y: number, size: number) =>
  placed(x + size / 2, y + size / 2, place.ground() + hinged(place), size / 100);
