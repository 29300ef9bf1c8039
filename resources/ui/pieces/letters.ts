import type { TextStyleData } from '../../../src/ui/package/format.ts';
import { BROWN, INK, NIGHT, PALETTE } from '../../pictures/kit/palette.ts';
import { type TextOptions, text, withWords } from '../language/children.ts';
import type { Child, Letters } from '../language/types.ts';

const DISPLAY = 'GameDisplay';
const SANS = 'GameSans';
const LIGHT = 'GameSansLight';

/**
 * The colours of texts. Red stands for money and for conditions that aren't met, amber brown for coins, green for what is
 * reached, pale brown for what is over.
 */
export const COLOR = {
  title: BROWN,
  detail: '#8a5428',
  faint: '#a8825c',
  money: '#e0243f',
  coins: '#a8560a',
  done: '#0a7f6c',
  white: '#ffffff',
  /** Labels on dark fields. */
  pale: '#cfc6ff',
  /** Values on dark fields. */
  amber: '#ffe28a',
  /** The second line below an entrance. */
  yellow: '#ffe45c',
  ink: INK,
};

type Look = Omit<TextStyleData, 'size'>;
/**
 * Makes letters bolder, by this share of their size. With a higher value, the gaps inside dense characters such as 喜 and 量
 * would close.
 */
const THICKEN = 0.012;
const tenths = (value: number) => Math.round(value * 10) / 10;
const edged = (color: string | undefined, width: number) =>
  color ? { color, width: tenths(width) } : undefined;

function letters(name: string, usual: number, look: (size: number, edge?: string) => Look): Letters {
  return { name, size: usual, style: (size, edge) => ({ size, ...look(size, edge) }) };
}

function sans(
  name: string,
  usual: number,
  font: string,
  fill: string,
  around?: string,
  share = 0.22,
): Letters {
  return letters(name, usual, (size, edge = around) => ({ font, fill, edge: edged(edge, size * share) }));
}

const onPaper = (name: string, fill: string): Letters =>
  letters(name, 29, size => ({
    font: DISPLAY,
    fill,
    thicken: tenths(size * THICKEN),
    spacing: tenths(size * 0.04),
  }));

export const LETTERS = {
  sum: sans('sum', 72, SANS, '#e8263f', COLOR.white, 0.15),
  price: sans('price', 36, SANS, COLOR.money),
  title: sans('title', 26, SANS, COLOR.title),
  detail: sans('detail', 21, LIGHT, COLOR.detail),
  note: sans('note', 19, LIGHT, COLOR.detail),
  // A thicker outline would hide how full the bar is.
  bar: sans('bar', 22, SANS, COLOR.white, NIGHT, 0.17),
  scene: sans('scene', 22, SANS, COLOR.white, INK, 0.27),
  ink: sans('ink', 22, SANS, COLOR.white),
  word: onPaper('word', COLOR.title),
  quiet: onPaper('quiet', '#94541f'),
  label: letters('label', 40, (size, edge = PALETTE.gold[3]) => ({
    font: DISPLAY,
    fill: [COLOR.white, '#fff7d6'],
    edge: edged(edge, size * 0.22),
    thicken: tenths(size * THICKEN),
    drop: tenths(size * 0.06),
    spacing: tenths(size * 0.03),
  })),
  caption: letters('caption', 20, (size, edge = INK) => ({
    font: DISPLAY,
    fill: COLOR.white,
    edge: edged(edge, size * 0.34),
    thicken: tenths(size * THICKEN),
    drop: 1,
    spacing: 0.5,
  })),
};

const role =
  (look: Letters) =>
  (words?: string | TextOptions, options?: TextOptions): Child =>
    text(look, withWords(words, options));

/** The most important amount in a window. */
export const sum = role(LETTERS.sum);
/** Money on cards and in rows. */
export const price = role(LETTERS.price);
/** The first line of a row, conditions, and names. */
export const title = role(LETTERS.title);
/** The second line of a row. */
export const detail = role(LETTERS.detail);
/** Small texts, such as footnotes. */
export const note = role(LETTERS.note);
/** Numbers on progress bars. */
export const bar = role(LETTERS.bar);
/** Texts that the game writes on a picture. */
export const scene = role(LETTERS.scene);
/** Texts on dark fields. */
export const ink = role(LETTERS.ink);
/** Headings and slogans on pale paper, in the decorative font. */
export const word = role(LETTERS.word);
/** Texts on coloured buttons and bands, in the decorative font. `edge` is a dark tone of that colour. */
export const label = role(LETTERS.label);
/** Texts on landscapes, in the decorative font. */
export const caption = role(LETTERS.caption);

/** Options for names. A long name shrinks by up to a fifth. If it still doesn't fit, it ends with "…". */
export const fitted = (size: number): TextOptions => ({
  size,
  shrinkTo: Math.max(18, Math.round(size * 0.8)),
  ellipsis: true,
});

/** Returns the approximate width of a text. For pieces that adapt to their text. */
export const widthOf = (words: string, size: number): number =>
  Math.ceil([...words].reduce((total, sign) => total + (sign > '\u2e7f' ? 1 : 0.58), 0) * size);
