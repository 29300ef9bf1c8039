import { numbered, picture, type ShapeOptions, shape, sizeIn } from '../language/children.ts';
import { piece } from '../language/component.ts';
import { floating, through, transition, turning } from '../language/transitions.ts';
import type { Child, Options } from '../language/types.ts';
import { edgeOf } from './buttons.ts';
import { label, widthOf, word } from './letters.ts';

/** Rows, cards and tabs of a large window. */
export const CONTENT = { left: 48, width: 624 };
/** Where the cross lies: `cross(DIALOG_CORNER)` for a dialog from 160, `cross(WINDOW_CORNER)` for a window from 92. */
export const DIALOG_CORNER: Options = { center: 650, y: 210 };
export const WINDOW_CORNER: Options = { center: 656, y: 94 };
/** The middle of a small dialog's button. */
export const BUTTON_Y = 734;
/** The two answers of a small dialog, side by side: the quiet one that declines, and the gold one. */
export const DECLINING: Options = { left: 84, y: BUTTON_Y + 2, width: 204, height: 92 };
export const ACCEPTING: Options = { right: 636, y: BUTTON_Y, width: 324, height: 104 };
/** Of a window with a list on a taller stage: for what hangs on its top, and for its frame and list. */
export const LIST_TOP: Options = { move: 1 / 6 };
export const LIST_BODY: Options = { move: 1 / 6, grow: 5 / 6 };

const RIBBON_TAILS = 108 / 84;

/** The red band with a heading; its width is that with the tails. */
export function ribbon(words: string, options: Options = {}): Child {
  const { height } = sizeIn(options, { width: 0, height: 86 });
  const size = Math.round(height * 0.56);
  const band = Math.min(420, Math.max(height * 3, widthOf(words, size) + height * 1.9));
  const { width } = sizeIn(options, { width: Math.round(band + height * RIBBON_TAILS), height });
  const room = width - height * RIBBON_TAILS - 36;
  const title = label(words, { size, y: height / 2 - 6, width: room, edge: edgeOf('red') });
  return piece({ width, height, children: { face: picture('ribbon'), title } }, options);
}

/** The light behind good news. Gold would turn brown over the black behind windows. */
export const violetGlow = (options: Options): Child =>
  picture('glow', { color: '#7a4fe0', alpha: 0.75, ...options });
export const violetRays = (options: Options): Child =>
  picture('beams', { color: '#f2dcff', alpha: 0.8, ...options });

function dialogFrame(options: Options, isFestive = false): Child {
  const size = sizeIn(options, { width: 624, height: 660 });
  const children = {
    ...(isFestive && {
      glow: violetGlow({ size: 1150, y: 260, move: 0 }),
      rays: violetRays({ size: 1000, y: 240, move: 0 }),
    }),
    frame: picture('frame', { top: 44, bottom: size.height }),
  };
  return piece({ ...size, children });
}

const dialogHeading = (words: string, top: number) => ribbon(words, { top, height: 92 });

/** The small dialog, calm. Its box begins with the ribbon, at `top` 160, and is 660 high; content begins 110 lower. */
export function dialog(heading: string, options: Options = {}): Child {
  const children = { heading: dialogHeading(heading, 0) };
  return piece({ like: dialogFrame(options), children }, { top: 160, ...options });
}

/** Three children, to be spread: the small dialog for good news, in festive light, with a prize whose rays pass behind the ribbon. */
export function prizeDialog(heading: string, prize: Child, { top = 160, ...options }: Options = {}) {
  return {
    frame: piece({ like: dialogFrame(options, true) }, { top, ...options }),
    prize,
    heading: dialogHeading(heading, top),
  };
}

/** The frame over the stage's width, from `top` 92 to `bottom` 1256 (1064 above a banner); content begins 68 lower. */
export function largeWindow(heading: string, { top = 92, bottom = 1256, ...options }: Options = {}): Child {
  const children = { frame: picture('frame'), heading: ribbon(heading, { top: -46 }) };
  return piece({ width: 680, height: bottom - top, children }, { top, ...options });
}

const AROUND_PRIZE = [
  [-126, -82, 40, -20],
  [129, -97, 46, 16],
  [-138, 64, 52, 12],
  [144, 66, 44, -14],
];

/** A prize in turning rays, with coins and sparkles around it; `size` (204) is that of the prize. */
export function halo(prize: string, { size = 204, ...options }: Options = {}): Child {
  const unit = size / 204;
  const at = (dx: number, dy: number, side: number) => ({
    center: size / 2 + dx * unit,
    y: size / 2 + dy * unit,
    size: side * unit,
  });
  const coins = numbered('coin', AROUND_PRIZE.length, index => {
    const [dx, dy, side, rotation] = AROUND_PRIZE[index];
    return picture('coin', { ...at(dx, dy, side), rotation });
  });
  const children = {
    rays: picture('halo', { size: 470 * unit }),
    ...coins,
    prize: picture(prize, { size: prize === 'packet' ? size : size * 0.86, rotation: -4 }),
    sparkle0: picture('icon-sparkles', at(91, -89, 62)),
    sparkle1: picture('icon-sparkles', at(-98, 72, 44)),
  };
  const bobbing = (index: number) => ({ dy: through(index % 2 ? [-9, 9, -9] : [9, -9, 9], 1400) });
  const lively = transition(
    {
      ...Object.fromEntries(AROUND_PRIZE.map((_, index) => [`coin${index}`, bobbing(index)])),
      prize: { scale: through([1, 1.07, 1], 1400) },
      sparkle0: { scale: through([1, 0.4, 1], 1400) },
      sparkle1: { scale: through([0.4, 1, 0.4], 1400) },
    },
    { endless: true },
  );
  return piece(
    { width: size, height: size, children, transitions: { turn: turning('rays', 16000), lively } },
    options,
  );
}

/** A prize alone in turning rays: for money, which coins around it would confuse. `size` (220) is its longer side. */
export function glory(prize: string, { size = 220, ...options }: Options = {}): Child {
  const children = {
    rays: picture('halo', { size: size * 2.2 }),
    prize: picture(prize, { size }),
    sparkle0: picture('icon-sparkles', { center: size * 1.08, y: size * 0.18, size: size * 0.28 }),
    sparkle1: picture('icon-sparkles', { center: size * -0.06, y: size * 0.72, size: size * 0.2 }),
  };
  const transitions = { turn: turning('rays', 24000), float: floating('prize', { endless: true }) };
  return piece({ width: size, height: size, children, transitions }, options);
}

/** The picture of a calm dialog, before a pale moon. `size` (220) is its longer side. */
export function vignette(subject: string, { size = 220, ...options }: Options = {}): Child {
  const disc = (side: number, fillAlpha: number) =>
    shape({ shape: 'ellipse', width: side, height: side, color: '#f6d9a0', fillAlpha });
  const children = {
    haze: disc(size * 1.12, 0.3),
    moon: disc(size * 0.94, 0.45),
    subject: picture(subject, { size }),
  };
  const transitions = { float: floating('subject', { endless: true }) };
  return piece({ width: size, height: size, children, transitions }, options);
}

/** A pale frame for hints. */
export const plainFrame = (options?: Options): Child => picture('frame-plain', options);

/** A sunken field of the paper, for lists and groups. */
export const well = (options?: Options): Child => picture('well', options);

/** Carries the one amount of a money window. */
export const ticket = (options?: Options): Child => picture('ticket', { height: 176, ...options });

/** Dims and blocks what lies beneath, where there is no window to do so. */
export const shade = (options?: ShapeOptions): Child =>
  shape({ color: '#000000', fillAlpha: 0.7, blocking: true, ...options });

/** Under the thing it explains: mint when the condition is met, rose when not. */
export const bubble = (kind: 'met' | 'open', options?: Options): Child => picture(`bubble-${kind}`, options);

/** Lies over a bubble's upper rim: its `bottom` is 8 below the bubble's top. */
export const bubblePointer = (kind: 'met' | 'open', options?: Options): Child =>
  picture(`bubble-${kind}-pointer`, options);

/** A short call above a thing in a scene. */
export function speech(words: string, options: Options = {}): Child {
  const size = sizeIn(options, { width: widthOf(words, 22) + 28, height: 36 });
  const children = {
    face: picture('speech'),
    pointer: picture('speech-pointer', { top: size.height - 4 }),
    title: word(words, { size: 22, color: '#d61f3c' }),
  };
  return piece({ ...size, children }, options);
}
