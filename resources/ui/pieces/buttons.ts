import { type Colour, PALETTE } from '../../pictures/kit/palette.ts';
import { anchor, nothing, picture, shape, sizeIn, text } from '../language/children.ts';
import { piece } from '../language/component.ts';
import type { Change, Child, Options } from '../language/types.ts';
import { caption, LETTERS, widthOf } from './letters.ts';

export type ButtonColour = Colour | 'quiet';

export interface ButtonOptions extends Options {
  /** Name of a picture that stands before the text. */
  icon?: string;
}

const TOOL_DISCS: Record<string, string> = { back: 'tool-back', '?': 'tool-help' };

export const edgeOf = (colour: Colour): string => PALETTE[colour][3];

/** Changes the text and colour of a button on a page: `when: { state: { taken: face('已领取', 'grey') } }`. */
export function face(words: string | undefined, colour: ButtonColour): Change {
  const title =
    colour === 'quiet' ? { letters: LETTERS.quiet } : { letters: LETTERS.label, edge: edgeOf(colour) };
  return {
    inner: {
      face: { picture: `button-${colour}` },
      sunk: { picture: `button-${colour}-pressed` },
      title: words === undefined ? title : { ...title, text: words },
    },
  };
}

/** Hides the button's face, but still lets the player tap it. For pages on which a stamp or a lock lies in its place. */
export const WITHOUT_FACE: Change = {
  inner: { face: { alpha: 0 }, sunk: { alpha: 0 }, title: { visible: false } },
};

/** A glossy button that sinks while it is pressed. Its children are `face`, `sunk`, `title`, and `emblem` if it has an icon. */
export function button(words: string, colour: ButtonColour = 'gold', allOptions: ButtonOptions = {}): Child {
  const { icon, size: letterSize, ...options } = allOptions;
  const { height } = sizeIn(options, { width: 0, height: { gold: 104, quiet: 64 }[colour as string] ?? 92 });
  const size = letterSize ?? Math.round(height * (height < 80 ? 0.45 : 0.42));
  const iconRoom = icon ? height * 0.62 : 0;
  const needed = Math.round(Math.max(height * 2.2, widthOf(words, size) + iconRoom + height));
  const { width } = sizeIn(options, { width: needed, height });
  const look = face(words, colour).inner!;
  const y = height * 0.455;
  const pressed = { y: y + height * 0.08 };
  const wordsLeft = (width + iconRoom - widthOf(words, size)) / 2;
  const emblemAt = Math.max(height * 0.5, wordsLeft - height * 0.42);
  const children: Record<string, Child> = {
    face: picture(look.face.picture!, { pressed: { visible: false } }),
    sunk: picture(look.sunk.picture!, { visible: false, pressed: { visible: true } }),
    title: text(LETTERS.label, {
      ...look.title,
      size,
      left: height * 0.2 + iconRoom,
      right: width - height * 0.2,
      y,
      pressed,
    }),
  };
  if (icon) children.emblem = picture(icon, { size: height * 0.56, center: emblemAt, y, pressed });
  return piece({ kind: 'button', tapped: true, pressScale: 1, width, height, children }, options);
}

/** A button that starts a video. It shows a clapper board. */
export const videoButton = (words: string, options?: ButtonOptions): Child =>
  button(words, 'gold', { icon: 'clapper', ...options });

/**
 * The place for a light that runs over a button. It ends above the button's dark lower edge. The light is half transparent, so
 * that the text stays readable.
 */
export const sweepPlace = (bottom = 95, options?: Options): Child =>
  anchor({ top: 0, bottom, alpha: 0.5, ...options });

/** A pale button for less important actions, such as going to another window. */
export const quietButton = (words: string, options?: ButtonOptions): Child => button(words, 'quiet', options);

/** A picture that works as a button. */
export function pictureButton(name: string, side: number, options: Options = {}): Child {
  const size = sizeIn(options, { width: side, height: side });
  return piece({ kind: 'button', tapped: true, ...size, children: { face: picture(name, size) } }, options);
}

export const cross = (options?: Options): Child => pictureButton('cross', 68, options);

/** A small "+" button, with which the player gets more of something. */
export const plus = (options?: Options): Child => pictureButton('plus', 42, options);

/** An invisible button. */
export const tapArea = (options: Options = {}): Child =>
  piece({ kind: 'button', ...sizeIn(options, { width: 80, height: 80 }) }, options);

/** A button that turns the pages of a list. The player can still tap it when it is grey. */
export function arrowButton(direction: 'left' | 'right', options?: Options): Child {
  const arrow = picture('arrow', { y: 29, flipX: direction === 'left', pressed: { y: 34 } });
  const children = { title: nothing(), emblem: arrow };
  return piece({ like: button('', 'blue', { width: 96, height: 64 }), children }, options);
}

/** A small round button for the corner of a scene. `sign` is 'back', '?' or the name of a picture. */
export function tool(sign: string, words = '', options?: Options): Child {
  const disc = TOOL_DISCS[sign];
  const children = {
    face: picture(disc ?? 'tool'),
    ...(!disc && { emblem: picture(sign, { size: 41 }) }),
    // `reach` catches taps on the words, which lie below the disc.
    ...(words && {
      reach: shape({ box: [0, 62, 62, 30], blocking: true }),
      title: caption(words, { y: 76, width: 110 }),
    }),
  };
  return piece({ kind: 'button', tapped: true, width: 62, height: 62, children }, options);
}

/** The red dot that marks something new. Place it on the upper right corner. */
export const dot = (options?: Options): Child => picture('dot', options);

export interface EntranceOptions extends Options {
  /** Name of the child with the still picture. The game hides it when the animated one plays. Default: "png_icon". */
  still?: string;
}

/**
 * An entrance to a feature: a picture in a round frame, with its name below. `size` is that of the frame. Its children are
 * `face`, the still picture, `effectContainer` and `title`.
 */
export function entrance(icon: string, words: string, allOptions: EntranceOptions = {}): Child {
  const { still = 'png_icon', size = 80, ...options } = allOptions;
  const box = sizeIn(options, { width: size + 24, height: Math.round(size * 1.16) });
  const y = size / 2;
  const children = {
    face: picture('pearl', { size, y }),
    [still]: picture(icon, { size: size * 0.76, y: size * 0.48 }),
    effectContainer: anchor({ size, y }),
    title: caption(words, { size: Math.min(36, Math.round(size / 4)), y: size + 2, width: box.width + 16 }),
  };
  return piece({ kind: 'button', tapped: true, ...box, children }, options);
}

/** The sunken field behind a row of tabs. The tabs lie 5 px inside. */
export const tabGroove = (options?: Options): Child => picture('tabs', { height: 68, ...options });

/** Returns the place of a tab. `left` and `top` are the position of its `tabGroove`, which must be 624 px wide. */
export function tabPlace(index: number, count: number, left = 0, top = 0): Options {
  const width = 614 / count;
  return { box: [left + 5 + index * width, top + 5, width, 58] };
}

/** Makes a tab look selected: `when: { state: { current: CHOSEN_TAB } }`. */
export const CHOSEN_TAB: Change = {
  inner: { face: { visible: true }, title: { letters: LETTERS.label, edge: edgeOf('red') } },
};

export function tab(words: string, options: Options = {}): Child {
  const children = {
    face: picture('tab-chosen', { visible: false }),
    title: text(LETTERS.quiet, { text: words, size: 29 }),
  };
  const size = sizeIn(options, { width: 204, height: 58 });
  return piece({ kind: 'button', tapped: true, pressScale: 0.97, ...size, children }, options);
}
