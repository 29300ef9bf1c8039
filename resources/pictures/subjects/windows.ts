// Frames, rows and cards: what windows are built from.

import { atScale, nine, type Picture, solid, three, whole } from '../picture.ts';
import {
  type BubbleKind,
  bubbleBody,
  bubblePointer,
  EDGE,
  frame,
  groove,
  type Look,
  paper,
  plain,
  RIBBON_TAIL,
  ribbonBody,
  type StripKind,
  speechBody,
  speechPointer,
  strip,
  ticket,
  well,
} from '../pieces/frames.ts';
import { badgeBody, bead, cardBody, mark, plinth, stampBody, tabFace, tile } from '../pieces/rows.ts';

const LOOKS: Look[] = ['plain', 'ready', 'chosen', 'done'];
const BUBBLES: BubbleKind[] = ['met', 'open'];
const STRIPS: StripKind[] = ['gold', 'silver', 'bronze', 'odd', 'even'];

export const frames: Picture[] = [
  solid(
    18,
    nine('frame', EDGE.frame, (w, h) => frame(0, 0, w, h), 48),
  ),
  nine('frame-plain', EDGE.plain, (w, h) => plain(0, 0, w, h), 26),
  nine('well', EDGE.well, (w, h) => well(0, 0, w, h)),
  three('ribbon', 86, 160, (w, h) => ribbonBody(w / 2, 0, w - (2 * RIBBON_TAIL * h) / 84, h)),
  three('ticket', 176, 64, (w, h) => ticket(0, 0, w, h), 340),
  ...BUBBLES.flatMap(kind => [
    nine(`bubble-${kind}`, EDGE.paper, (w, h) => bubbleBody(0, 0, w, h, kind)),
    whole(`bubble-${kind}-pointer`, 48, 30, () => bubblePointer(24, 22, kind), 4),
  ]),
  three('speech', 36, 24, (w, h) => speechBody(0, 0, w, h)),
  whole('speech-pointer', 18, 14, () => speechPointer(9, 4), 4),
];

export const rows: Picture[] = [
  ...LOOKS.map(look => nine(`row-${look}`, EDGE.paper, (w, h) => paper(0, 0, w, h, look))),
  ...LOOKS.map(look => nine(`card-${look}`, EDGE.paper, (w, h) => cardBody(0, 0, w, h, look), 20, EDGE.card)),
  ...STRIPS.map(kind => three(`strip-${kind}`, 62, 30, (w, h) => strip(0, 0, w, h, kind))),
  three('tabs', 68, 56, (w, h) => groove(0, 0, w, h)),
  three('tab-chosen', 58, 48, (w, h) => tabFace(0, 0, w, h)),
  three('tile', 88, 36, (w, h) => tile(0, 0, w, h)),
  three('badge', 32, 24, (w, h) => badgeBody(0, 0, w, h)),
  three('stamp', 42, 14, (w, h) => stampBody(0, 0, w, h)),
  whole('mark-done', 40, 40, () => mark(20, 20, true, 20)),
  whole('mark-open', 40, 40, () => mark(20, 20, false, 20)),
  atScale(
    2,
    whole('bead', 18, 18, () => bead(9, 9)),
  ),
  whole('plinth', 164, 164, () => plinth(82, 82), 32),
];
