import { type Colour, PALETTE } from '../../pictures/kit/palette.ts';
import { anchor, nothing, picture, sizeIn, text } from '../language/children.ts';
import { piece } from '../language/component.ts';
import type { Change, Child, Options } from '../language/types.ts';
import { caption, LETTERS, widthOf } from './letters.ts';

export type ButtonColour = Colour | 'quiet';

export interface ButtonOptions extends Options {
  /** A picture before the words. */
  icon?: string;
}

const TOOL_DISCS: Record<string, string> = { back: 'tool-back', '?': 'tool-help' };

export const edgeOf = (colour: Colour): string => PALETTE[colour][3];

/** How a button looks on another page: `when: { state: { taken: face('已领取', 'grey') } }`. */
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

/** A button that still takes taps while a stamp or a padlock stands in its place. */
export const WITHOUT_FACE: Change = {
  inner: { face: { alpha: 0 }, sunk: { alpha: 0 }, title: { visible: false } },
};

/** A glossy button whose face sinks while it is pressed. Children: face, sunk, title, and emblem with an icon. */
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

/** What costs a video carries the clapper board. */
export const videoButton = (words: string, options?: ButtonOptions): Child =>
  button(words, 'gold', { icon: 'clapper', ...options });

/** For the light that sweeps a button's face, down to its darker edge. At full strength it would wipe out the words. */
export const sweepPlace = (bottom = 95, options?: Options): Child =>
  anchor({ top: 0, bottom, alpha: 0.5, ...options });

/** For ways and side matters. */
export const quietButton = (words: string, options?: ButtonOptions): Child => button(words, 'quiet', options);

/** A picture that is tapped. */
export function pictureButton(name: string, side: number, options: Options = {}): Child {
  const size = sizeIn(options, { width: side, height: side });
  return piece({ kind: 'button', tapped: true, ...size, children: { face: picture(name, size) } }, options);
}

export const cross = (options?: Options): Child => pictureButton('cross', 68, options);

/** Brings more of something. */
export const plus = (options?: Options): Child => pictureButton('plus', 42, options);

/** An unseen button. */
export const tapArea = (options: Options = {}): Child =>
  piece({ kind: 'button', ...sizeIn(options, { width: 80, height: 80 }) }, options);

/** Turns a page; greyed it still takes taps. */
export function arrowButton(direction: 'left' | 'right', options?: Options): Child {
  const arrow = picture('arrow', { y: 29, flipX: direction === 'left', pressed: { y: 34 } });
  const children = { title: nothing(), emblem: arrow };
  return piece({ like: button('', 'blue', { width: 96, height: 64 }), children }, options);
}

/** A small round tool for a scene's corner; `sign` is 'back', '?' or a picture. */
export function tool(sign: string, words = '', options?: Options): Child {
  const disc = TOOL_DISCS[sign];
  const children = {
    face: picture(disc ?? 'tool'),
    ...(!disc && { emblem: picture(sign, { size: 41 }) }),
    ...(words && { title: caption(words, { y: 76, width: 110 }) }),
  };
  return piece({ kind: 'button', tapped: true, width: 62, height: 62, children }, options);
}

/** The red dot; it sits on the upper right corner of what it marks. */
export const dot = (options?: Options): Child => picture('dot', options);

export interface EntranceOptions extends Options {
  /** Name of the still picture, which the game hides once its skeleton plays; "png_icon". */
  still?: string;
}

/** A picture on a pearl (`size` 80) with its name below. Children: face, the still picture, effectContainer, title. */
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

/** The sunken groove in which tabs lie, 5 px from its rim. */
export const tabGroove = (options?: Options): Child => picture('tabs', { height: 68, ...options });

/** Where tab `index` of `count` lies in a groove of 624 whose corner is at `left`, `top`. */
export function tabPlace(index: number, count: number, left = 0, top = 0): Options {
  const width = 614 / count;
  return { box: [left + 5 + index * width, top + 5, width, 58] };
}

/** How a tab looks while it is the current one: `when: { state: { current: CHOSEN_TAB } }`. */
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
