import { numbered, picture, type ShapeOptions, shape, sizeIn } from '../language/children.ts';
import { piece } from '../language/component.ts';
import { floating, through, transition, turning } from '../language/transitions.ts';
import type { Child, Options } from '../language/types.ts';
import { edgeOf } from './buttons.ts';
import { label, widthOf, word } from './letters.ts';

/** The left edge and the width of the content in a large window. */
export const CONTENT = { left: 48, width: 624 };
/** The place of the close button: `cross(DIALOG_CORNER)` in a `dialog`, `cross(WINDOW_CORNER)` in a `largeWindow`. */
export const DIALOG_CORNER: Options = { center: 650, y: 210 };
export const WINDOW_CORNER: Options = { center: 656, y: 94 };
/** The y of the button in a small dialog. */
export const BUTTON_Y = 734;
/** The places of two buttons side by side in a small dialog: a quiet one to decline, and a gold one to accept. */
export const DECLINING: Options = { left: 84, y: BUTTON_Y + 2, width: 204, height: 92 };
export const ACCEPTING: Options = { right: 636, y: BUTTON_Y, width: 324, height: 104 };
/**
 * For windows with a list, on a taller stage: `LIST_TOP` for everything above the list, `LIST_BODY` for the list and the
 * window's frame.
 */
export const LIST_TOP: Options = { move: 1 / 6 };
export const LIST_BODY: Options = { move: 1 / 6, grow: 5 / 6 };

const RIBBON_TAILS = 108 / 84;

/** The red ribbon with a heading. Its width includes the two ends that hang down. */
export function ribbon(words: string, options: Options = {}): Child {
  const { height } = sizeIn(options, { width: 0, height: 86 });
  const size = Math.round(height * 0.56);
  const band = Math.min(420, Math.max(height * 3, widthOf(words, size) + height * 1.9));
  const { width } = sizeIn(options, { width: Math.round(band + height * RIBBON_TAILS), height });
  const room = width - height * RIBBON_TAILS - 36;
  const title = label(words, { size, y: height / 2 - 6, width: room, edge: edgeOf('red') });
  return piece({ width, height, children: { face: picture('ribbon'), title } }, options);
}

/** Violet light behind good news. Golden light would look brown on the dark background behind windows. */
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

/** The frame and heading of a small dialog. The frame is 660 px high. The content begins 110 px below `top`. */
export function dialog(heading: string, options: Options = {}): Child {
  const children = { heading: dialogHeading(heading, 0) };
  return piece({ like: dialogFrame(options), children }, { top: 160, ...options });
}

/**
 * Returns three children for a small dialog with good news: the frame in front of festive light, the prize, and the heading.
 * The prize's rays pass behind the heading.
 */
export function prizeDialog(heading: string, prize: Child, { top = 160, ...options }: Options = {}) {
  return {
    frame: piece({ like: dialogFrame(options, true) }, { top, ...options }),
    prize,
    heading: dialogHeading(heading, top),
  };
}

/**
 * The frame and heading of a large window, nearly as wide as the stage. It reaches from `top` to `bottom`; above a banner ad,
 * use 1064 for `bottom`. The content begins 68 px below `top`.
 */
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

/** A prize in front of turning rays, with coins and sparkles around it. `size` is that of the prize. */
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

/**
 * A prize in front of turning rays, without coins. Use it for money, because players could take the coins for a part of the
 * prize. `size` is the length of the longer side.
 */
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

/** A picture in front of a pale moon, for dialogs without a prize. `size` is the length of the longer side. */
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

/** A sunken field for lists and groups. */
export const well = (options?: Options): Child => picture('well', options);

/** The red field that shows the amount in a window about money. */
export const ticket = (options?: Options): Child => picture('ticket', { height: 176, ...options });

/** Darkens everything behind it, and blocks taps there. Only for scenes, because windows do this by themselves. */
export const shade = (options?: ShapeOptions): Child =>
  shape({ color: '#000000', fillAlpha: 0.7, blocking: true, ...options });

/** A bubble below the thing that it explains. It is green if a condition is met, otherwise pink. */
export const bubble = (kind: 'met' | 'open', options?: Options): Child => picture(`bubble-${kind}`, options);

/** The pointer of a `bubble`. Its `bottom` must be 8 px below the bubble's top. */
export const bubblePointer = (kind: 'met' | 'open', options?: Options): Child =>
  picture(`bubble-${kind}-pointer`, options);

/** A small speech bubble with a few words, above something in a scene. */
export function speech(words: string, options: Options = {}): Child {
  const size = sizeIn(options, { width: widthOf(words, 22) + 28, height: 36 });
  const children = {
    face: picture('speech'),
    pointer: picture('speech-pointer', { top: size.height - 4 }),
    title: word(words, { size: 22, color: '#d61f3c' }),
  };
  return piece({ ...size, children }, options);
}
