// Words inside pictures. All other words are live text.
import { type TitleStyle, title } from '../kit/letters.ts';
import { BROWN } from '../kit/palette.ts';

/** Display face on paper, without an edge. */
export const word = (words: string, x: number, y: number, size: number, look: TitleStyle = {}) =>
  title(words, x, y, size, {
    edgeWidth: 0,
    fill: [BROWN],
    gap: size * 0.04,
    ...look,
  });
/** Display face on colour, with an edge of that colour's deep tone. */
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
