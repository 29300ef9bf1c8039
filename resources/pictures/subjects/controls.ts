// Buttons, tick boxes and bars.
import { oval, path } from '../kit/soft.ts';
import { type Picture, square, threeSlice, whole } from '../picture.ts';
import { barFill, barTrack, floatingPill, type PillKind, pill } from '../pieces/bars.ts';
import { buttonBody, chevron, cross, dot, pearl, plus, quietBody, toolDisc } from '../pieces/buttons.ts';
import { word } from '../pieces/words.ts';

/**
 * The const assertion keeps the literal names, from which button derives the colours that it
 * accepts.
 */
const COLOURS = ['gold', 'jade', 'blue', 'red', 'violet', 'grey'] as const;
/**
 * Leaves out violet, so there is no picture called bar-violet, although there is a violet button.
 */
const BAR_COLOURS = COLOURS.filter(colour => colour !== 'violet');
const PILLS: PillKind[] = ['ink', 'red', 'jade'];
const TOOL_SIGN_COLOUR = '#5a3fb8';

/**
 * The body is drawn from the width and height that the callback receives, not from 104 and 80
 * directly. The name and the pressed state are independent, so the caller has to add a suffix such
 * as -pressed itself.
 */
export const button = (name: string, colour: (typeof COLOURS)[number], pressed = false) =>
  threeSlice(name, 104, 80, (w, h) => buttonBody(0, 0, w, h, colour, pressed));

/**
 * The sign is painted over the disc, whose centre is 31 31. Signs must therefore be placed around
 * that point.
 */
const tool = (name: string, sign: () => string) => whole(name, 62, 62, () => toolDisc(31, 31) + sign());
/**
 * Both states share the circle, so swapping them doesn't shift the box. With its stroke it reaches
 * 19.5 px from the centre at 20 20, just inside the 40 px picture. The tick runs through 11 20, 18
 * 27 and 30 13.
 */
const tickBox = (ticked: boolean) =>
  oval(
    20,
    20,
    18,
    18,
    `fill="${ticked ? '#1fb894' : '#fffaf0'}" stroke="${ticked ? '#0b7f6c' : '#d49a52'}" stroke-width="3"`,
  ) +
  (ticked
    ? path(
        'M11 20 l7 7 l12 -14',
        'fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"',
      )
    : '');

export const buttons: Picture[] = [
  ...COLOURS.flatMap(colour => [
    button(`button-${colour}`, colour),
    button(`button-${colour}-pressed`, colour, true),
  ]),
  threeSlice('button-quiet', 64, 46, (w, h) => quietBody(0, 0, w, h)),
  threeSlice('button-quiet-pressed', 64, 46, (w, h) => quietBody(0, 0, w, h, true)),
  square('cross', 68, cross),
  whole('pearl', 88, 88, () => pearl(44, 44, 88), 16),
  tool('tool', () => ''),
  tool('tool-back', () => chevron(29, 31, -1, TOOL_SIGN_COLOUR, 14)),
  tool('tool-help', () => word('?', 31, 44, 38, { fill: [TOOL_SIGN_COLOUR] })),
  whole('plus', 42, 42, () => plus(21, 21)),
  whole('dot', 29, 29, () => dot(14.5, 14.5)),
  whole('arrow', 24, 38, () => chevron(12, 19, 1, '#ffffff', 15)),
  whole('check-on', 40, 40, () => tickBox(true), 4),
  whole('check-off', 40, 40, () => tickBox(false), 4),
];

/**
 * The track is 34 px high and the fills are 26 px, so a fill centred in the track leaves 4 px free
 * above and below.
 */
export const bars: Picture[] = [
  ...PILLS.map(kind => threeSlice(`pill-${kind}`, 54, 50, (w, h) => pill(0, 0, w, h, kind))),
  threeSlice('pill-floating', 54, 50, (w, h) => floatingPill(0, 0, w, h)),
  threeSlice('bar', 32, 34, (w, h) => barTrack(0, 0, w, h)),
  ...BAR_COLOURS.map(colour => threeSlice(`bar-${colour}`, 26, 26, (w, h) => barFill(0, 0, w, h, colour))),
];
