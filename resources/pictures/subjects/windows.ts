// The parts of windows: frames, rows and cards.

import { atScale, nineSlice, opaqueInside, type Picture, threeSlice, whole } from '../picture.ts';
import {
  type BubbleKind,
  bubbleBody,
  bubblePointer,
  CORNER_PX,
  frame,
  groove,
  paper,
  plain,
  RIBBON_TAIL,
  type RowState,
  ribbonBody,
  type StripKind,
  speechBody,
  speechPointer,
  strip,
  ticket,
  well,
} from '../pieces/frames.ts';
import {
  badgeBody,
  bead,
  cardBody,
  conditionMark,
  plinth,
  stampBody,
  tabFace,
  tile,
} from '../pieces/rows.ts';

/**
 * Each state is both the argument of the drawing and the end of the picture's name: 'ready' gives
 * row-ready and card-ready. Renaming one therefore renames two pictures.
 */
const ROW_STATES: RowState[] = ['plain', 'ready', 'chosen', 'done'];
/**
 * Each kind gives a pair, for example bubble-met and bubble-met-pointer.
 */
const BUBBLES: BubbleKind[] = ['met', 'open'];
const STRIPS: StripKind[] = ['gold', 'silver', 'bronze', 'odd', 'even'];

/**
 * The ribbon's body is centred at w / 2 and narrower than its canvas by two tails. RIBBON_TAIL
 * holds for a height of 84 and grows with h, so at h = 168 each side loses twice RIBBON_TAIL. The
 * flatMap keeps the list flat, although every kind of bubble returns two pictures.
 */
export const frames: Picture[] = [
  opaqueInside(
    18,
    nineSlice('frame', CORNER_PX.frame, (w, h) => frame(0, 0, w, h), 48),
  ),
  nineSlice('frame-plain', CORNER_PX.plain, (w, h) => plain(0, 0, w, h), 26),
  nineSlice('well', CORNER_PX.well, (w, h) => well(0, 0, w, h)),
  threeSlice('ribbon', 86, 160, (w, h) => ribbonBody(w / 2, 0, w - (2 * RIBBON_TAIL * h) / 84, h)),
  threeSlice('ticket', 176, 64, (w, h) => ticket(0, 0, w, h), 340),
  ...BUBBLES.flatMap(kind => [
    nineSlice(`bubble-${kind}`, CORNER_PX.paper, (w, h) => bubbleBody(0, 0, w, h, kind)),
    whole(`bubble-${kind}-pointer`, 48, 30, () => bubblePointer(24, 22, kind), 4),
  ]),
  threeSlice('speech', 36, 24, (w, h) => speechBody(0, 0, w, h)),
  whole('speech-pointer', 18, 14, () => speechPointer(9, 4), 4),
];

/**
 * Cards take two corner sizes, CORNER_PX.paper like the rows and CORNER_PX.card as the last
 * argument. The two marks share one drawing and differ only in its boolean, so a change to
 * conditionMark shows in both.
 */
export const rows: Picture[] = [
  ...ROW_STATES.map(look => nineSlice(`row-${look}`, CORNER_PX.paper, (w, h) => paper(0, 0, w, h, look))),
  ...ROW_STATES.map(look =>
    nineSlice(`card-${look}`, CORNER_PX.paper, (w, h) => cardBody(0, 0, w, h, look), 20, CORNER_PX.card),
  ),
  ...STRIPS.map(kind => threeSlice(`strip-${kind}`, 62, 30, (w, h) => strip(0, 0, w, h, kind))),
  threeSlice('tabs', 68, 56, (w, h) => groove(0, 0, w, h)),
  threeSlice('tab-chosen', 58, 48, (w, h) => tabFace(0, 0, w, h)),
  threeSlice('tile', 88, 36, (w, h) => tile(0, 0, w, h)),
  threeSlice('badge', 32, 24, (w, h) => badgeBody(0, 0, w, h)),
  threeSlice('stamp', 42, 14, (w, h) => stampBody(0, 0, w, h)),
  whole('mark-done', 40, 40, () => conditionMark(20, 20, true, 20)),
  whole('mark-open', 40, 40, () => conditionMark(20, 20, false, 20)),
  atScale(
    2,
    whole('bead', 18, 18, () => bead(9, 9)),
  ),
  whole('plinth', 164, 164, () => plinth(82, 82), 32),
];
