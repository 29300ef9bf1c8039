import type { Container } from '../pixi.ts';
import type { Pen, Surface } from '../platform/Platform.ts';
import type { Glyph, TextLayout } from './layout.ts';
import type { TextStyle } from './TextStyle.ts';

/** Where a colour gradient begins and ends, measured from the baseline in font sizes. */
const GRADIENT_TOP = -0.85;
const GRADIENT_BOTTOM = 0.1;
/** How far a letter can reach beyond its measured box, in font sizes. */
const INK_OVERHANG = 0.12;

/** Draws a text whose letters have been placed by `layOut`. */
export interface Lettering {
  readonly view: Container;
  /** False when the painted letters have been deleted, so that `show` must be called again. */
  readonly isValid: boolean;
  show(layout: TextLayout, style: TextStyle, surface: Surface): void;
}

/**
 * Each letter has an outline (`edge`) and a filled shape (`face`). All outlines are painted before all shapes. Otherwise a
 * thick outline would cover a part of the neighbouring letter.
 */
export type Layer = 'edge' | 'face';

export function layersOf(style: TextStyle): Layer[] {
  return style.edgeWidth > 0 ? ['edge', 'face'] : ['face'];
}

/** Returns how far painted letters can reach beyond the measured box of the text. */
export function marginOf(style: TextStyle, size: number): number {
  return Math.ceil(Math.max(style.edgeWidth + style.drop, style.thicken) + size * INK_OVERHANG);
}

/**
 * Returns how many canvas pixels to paint for one stage pixel. On a screen with a low resolution, this is more than the screen
 * can show, so that letters don't blur.
 */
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
