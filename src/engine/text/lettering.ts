import type { Container } from '../pixi.ts';
import type { Pen, Surface } from '../platform/Platform.ts';
import type { Glyph, TextLayout } from './layout.ts';
import type { TextStyle } from './TextStyle.ts';

/** In font sizes from the baseline: where a gradient begins and ends. */
const GRADIENT_TOP = -0.85;
const GRADIENT_BOTTOM = 0.1;
/** In font sizes: how far ink may stray from a letter's own box. */
const INK_OVERHANG = 0.12;

/** One of the two ways in which laid-out letters reach the screen. */
export interface Lettering {
  readonly view: Container;
  /** False when what it showed is gone and must be shown anew. */
  readonly isValid: boolean;
  show(layout: TextLayout, style: TextStyle, surface: Surface): void;
}

/** All edges lie beneath all faces, or a fat edge would bite into the neighbouring letter. */
export type Layer = 'edge' | 'face';

export function layersOf(style: TextStyle): Layer[] {
  return style.edgeWidth > 0 ? ['edge', 'face'] : ['face'];
}

/** The room that ink needs around the letters' boxes. */
export function marginOf(style: TextStyle, size: number): number {
  return Math.ceil(Math.max(style.edgeWidth + style.drop, style.thicken) + size * INK_OVERHANG);
}

/** Canvas pixels per stage pixel: the screen's, and more on coarse screens, where a letter between pixels would blur. */
export function sharpnessOn({ resolution }: Surface): number {
  const wanted = Math.min(resolution * 2, Math.max(resolution, 1.5));
  return Math.ceil(wanted * 4) / 4;
}

export function paintGlyph(pen: Pen, layer: Layer, glyph: Glyph, style: TextStyle): void {
  const { letter, x, y } = glyph;
  pen.font = glyph.face.css(glyph.size);
  pen.lineJoin = 'round';
  const paint = layer === 'edge' ? style.edgeColor : faceColor(pen, glyph);
  const stroke = layer === 'edge' ? style.edgeWidth * 2 : style.thicken;
  pen.fillStyle = paint;
  pen.strokeStyle = paint;
  pen.lineWidth = stroke;
  for (const down of layer === 'edge' && style.drop ? [style.drop, 0] : [0]) {
    if (stroke) pen.strokeText(letter, x, y + down);
    pen.fillText(letter, x, y + down);
  }
}

function faceColor(pen: Pen, { color, size, y }: Glyph): unknown {
  if (typeof color === 'string') return color;
  if (color.length < 2) return color[0];
  const gradient = pen.createLinearGradient(0, y + size * GRADIENT_TOP, 0, y + size * GRADIENT_BOTTOM);
  for (const [index, stop] of color.entries()) gradient.addColorStop(index / (color.length - 1), stop);
  return gradient;
}
