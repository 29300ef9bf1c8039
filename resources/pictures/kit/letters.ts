// Text inside pictures. The fonts are those of the game's live text.
import { FACES } from '../../fonts/faces.ts';
import { INK } from './palette.ts';
import { linearGradient } from './soft.ts';

const DISPLAY_FONT = FACES.GameDisplay.family;
const SANS_FONT = FACES.GameSans.family;
const ANCHOR = { 0: 'start', 0.5: 'middle', 1: 'end' };

export interface TitleStyle {
  fill?: readonly string[];
  edge?: string;
  /** Width of the outline. 0 draws none. */
  edgeWidth?: number;
  anchor?: keyof typeof ANCHOR;
  gap?: number;
  /** Draws the outline a second time, this many px lower. The text then looks heavier. */
  drop?: number;
  /** Makes the strokes this many px thicker. Don't use it for dense characters such as 喜. */
  bold?: number;
}
/** Draws text in the display font with a thick outline, for headings, buttons, entrances and level titles. */
export function title(words: string, x: number, y: number, size: number, look: TitleStyle = {}) {
  if (!words) return '';
  const { fill = ['#ffffff', '#fff3c4'], edge = INK, edgeWidth = size * 0.17, anchor = 0.5 } = look;
  const { gap = 0, drop = size * 0.06, bold = 0 } = look;
  const place = `x="${x + gap * anchor}" text-anchor="${ANCHOR[anchor]}" letter-spacing="${gap}"`;
  const line = (down: number, colour: string, width: number) =>
    `<text ${place} y="${y + down}" fill="${colour}" stroke="${colour}" stroke-width="${width}">${words}</text>`;
  const face = linearGradient(fill.length > 1 ? fill : [fill[0], fill[0]]);
  const edges = edgeWidth ? line(drop, edge, edgeWidth * 2) + line(0, edge, edgeWidth * 2) : '';
  const font = `font-family="${DISPLAY_FONT}" font-size="${size}" stroke-linejoin="round"`;
  return `${face.def}<g ${font}>${edges}${line(0, face.fill, bold)}</g>`;
}

export interface TextStyle {
  fill?: string;
  edge?: string;
  edgeWidth?: number;
  anchor?: 'start' | 'middle' | 'end';
  weight?: number;
}
/**
 * Draws text in the bold sans font, for everything except headings. Give it an outline (`edge`) on pictures, but not on paper.
 */
export function text(words: string, x: number, y: number, size: number, look: TextStyle = {}) {
  if (!words) return '';
  const { fill = '#fff', edge, edgeWidth = size * 0.2, anchor = 'middle', weight = 700 } = look;
  const stroke = edge
    ? ` stroke="${edge}" stroke-width="${edgeWidth}" stroke-linejoin="round" paint-order="stroke"`
    : '';
  const font = `font-family="${SANS_FONT}" font-weight="${weight}" font-size="${size}"`;
  return `<text x="${x}" y="${y}" ${font} text-anchor="${anchor}" fill="${fill}"${stroke}>${words}</text>`;
}
