import {
  type InputOptions,
  input,
  type ListOptions,
  list,
  type PictureOptions,
  picture,
  sizeIn,
} from '../language/children.ts';
import { piece } from '../language/component.ts';
import type { Change, Child, Options } from '../language/types.ts';
import { edgeOf } from './buttons.ts';
import { CONTENT, well } from './frames.ts';
import { COLOR, detail, LETTERS, label, title, widthOf, word } from './letters.ts';

/** `ready` has a green border, `chosen` a gold one, and `done` looks sunken. */
export type PaperLook = 'plain' | 'ready' | 'chosen' | 'done';
export type StripLook = 'gold' | 'silver' | 'bronze' | 'odd' | 'even';

const FOOT_EDGES: Record<PaperLook, string> = {
  plain: '#4a359a',
  ready: '#4a359a',
  chosen: edgeOf('gold'),
  done: '#8a7148',
};
const STAMP = '#b08a5e';
/** Padding inside a list, so that it doesn't cut off the shadows of its items. */
const SHADOW_ROOM = 8;

/** The background of a row. To change it on a page: `{ picture: 'row-done' }`. */
export const paper = (look: PaperLook = 'plain', options?: PictureOptions): Child =>
  picture(`row-${look}`, options);

/** The background of a table row, 62 px high. */
export const strip = (look: StripLook, options?: Options): Child => picture(`strip-${look}`, options);

/**
 * A picture on a square tile. `size` is that of the tile. With '' as `icon`, the tile is empty, for example to put a loader on
 * it.
 */
export function iconTile(icon: string, { size = 88, ...options }: Options = {}): Child {
  const children = { face: picture('tile'), emblem: picture(icon, { size: size * 0.76 }) };
  return piece({ width: size, height: size, children }, options);
}

/** Changes the look of a `card` on a page. */
export const cardLook = (look: PaperLook): Change => ({
  inner: { face: { picture: `card-${look}` }, title: { edge: FOOT_EDGES[look] } },
});

/** A card with a word on the coloured band at its bottom. The band is 38 px high. */
export function card(foot: string, look: PaperLook = 'plain', options: Options = {}): Child {
  const size = sizeIn(options, { width: 147, height: 174 });
  const children = {
    face: picture(`card-${look}`),
    title: label(foot, { size: 22, bottom: size.height - 5, edge: FOOT_EDGES[look] }),
  };
  return piece({ ...size, children }, options);
}

/** A small red label for the upper corner of a card. */
export function badge(words: string, options?: Options): Child {
  const children = { face: picture('badge'), title: label(words, { size: 21, edge: edgeOf('red') }) };
  return piece({ width: widthOf(words, 22) + 20, height: 32, children }, options);
}

/** A stamp that replaces the button when the player has taken a reward. */
export function stamp(words: string, options?: Options): Child {
  const children = { face: picture('stamp'), title: word(words, { size: 25, color: STAMP }) };
  return piece({ width: widthOf(words, 25) + 28, height: 42, children }, { rotation: -7, ...options });
}

/** A tick if a condition is met, otherwise dots. */
export const mark = (look: 'done' | 'open', options?: Options): Child =>
  picture(`mark-${look}`, { size: 34, ...options });

/** A heading inside a window, with a green bead before it. */
export function sectionTitle(words: string, options?: Options): Child {
  const children = { bead: picture('bead', { left: 2 }), title: word(words, { left: 30 }) };
  return piece({ width: widthOf(words, 31) + 44, height: 40, children }, { left: CONTENT.left, ...options });
}

/** A message for an empty list: a pale picture, what is missing (`line`), and how the list gets filled (`hint`). */
export function emptyState(icon: string, line: string, hint: string, options?: Options): Child {
  const children = {
    plinth: picture('plinth', { top: 0 }),
    emblem: picture(icon, { size: 104, y: 82, alpha: 0.85 }),
    title: title(line, { y: 205 }),
    hint: detail(hint, { y: 242 }),
  };
  return piece({ width: 560, height: 260, children }, options);
}

/** A list of rows or cards, as wide as the content of a window, with gaps of 12 px. Set `top` and `bottom`. */
export function scrollList(item: string, options: ListOptions = {}): Child {
  const padding = { left: SHADOW_ROOM, right: SHADOW_ROOM, top: 6, bottom: SHADOW_ROOM };
  return list(item, { width: CONTENT.width + 2 * SHADOW_ROOM, gapX: 12, gapY: 12, padding, ...options });
}

/** The sunken field behind a `scrollList`. Give it the same `top`, `bottom`, `move` and `grow` as the list. */
export const listWell = ({ top = 0, bottom = 0, ...options }: Options): Child =>
  well({ width: CONTENT.width + 2 * SHADOW_ROOM + 4, top: top - 4, bottom: bottom + 2, ...options });

/** Pale hills at the bottom of a list's field. They fill the empty space if the list has few rows on a tall stage. */
export const wellHills = (bottom: Options['bottom']): Child => picture('well-hills', { bottom, move: 1 });

/** Returns two children: a sunken field, and on it the input field with this name. */
export function inputField(name: string, prompt: string, allOptions: InputOptions): Record<string, Child> {
  const { width, height } = sizeIn(allOptions, { width: 520, height: 80 });
  const { center, y, on, when, move } = allOptions;
  return {
    [`${name}Field`]: picture('tabs', { center, y, on, when, move, width, height }),
    [name]: input(LETTERS.title, {
      size: 30,
      color: COLOR.title,
      prompt,
      ...allOptions,
      width: width - 56,
      height,
    }),
  };
}
