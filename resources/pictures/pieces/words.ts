// Words that are part of pictures. All other words in the game are live text.
import { type TitleStyle, title } from '../kit/letters.ts';
import { BROWN } from '../kit/palette.ts';

/** Draws words in the display font without an outline, for use on paper. */
export const word = (words: string, x: number, y: number, size: number, look: TitleStyle = {}) =>
  title(words, x, y, size, {
    edgeWidth: 0,
    fill: [BROWN],
    gap: size * 0.04,
    ...look,
  });
/**
 * Draws words in the display font for use on a coloured surface. `edge` is the colour of the outline: the deep tone of that
 * surface.
 */
export const label = (
  words: string,
  x: number,
  y: number,
  size: number,
  edge: string,
  look: TitleStyle = {},
) =>
  title(words, x, y, size, {
    edge,
    edgeWidth: size * 0.11,
    fill: ['#ffffff', '#fff7d6'],
    gap: size * 0.03,
    ...look,
  });
