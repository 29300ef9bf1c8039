// Letters. The game sets them as live text in the same two faces.
import { FACES } from '../../fonts/faces.ts';
import { INK } from './palette.ts';
import { linearGradient } from './soft.ts';

const DISPLAY_FONT = FACES.GameDisplay.family;
const SANS_FONT = FACES.GameSans.family;
const ANCHOR = { 0: 'start', 0.5: 'middle', 1: 'end' };

export interface TitleStyle {
  fill?: readonly string[];
  edge?: string;
  /** 0 draws no edge. */
  edgeWidth?: number;
  anchor?: keyof typeof ANCHOR;
  gap?: number;
  /** How far the edge reaches down a second time, for weight. */
  drop?: number;
  /** Thickens the strokes; dense letters such as 喜 don't bear it. */
  bold?: number;
}
/** Headings, buttons, entrances, level titles: display face with a fat edge. */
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
/** Everything else: bold sans, with an edge on pictures and without on paper. */
export function text(words: string, x: number, y: number, size: number, look: TextStyle = {}) {
  if (!words) return '';
  const { fill = '#fff', edge, edgeWidth = size * 0.2, anchor = 'middle', weight = 700 } = look;
  const stroke = edge
    ? ` stroke="${edge}" stroke-width="${edgeWidth}" stroke-linejoin="round" paint-order="stroke"`
    : '';
  const font = `font-family="${SANS_FONT}" font-weight="${weight}" font-size="${size}"`;
  return `<text x="${x}" y="${y}" ${font} text-anchor="${anchor}" fill="${fill}"${stroke}>${words}</text>`;
}
