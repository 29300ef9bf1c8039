import type { Surface } from '../platform/Platform.ts';
import { Painting } from '../stage/Painting.ts';
import { paintTexture } from '../stage/paintTexture.ts';
import type { TextLayout } from './layout.ts';
import { type Lettering, layersOf, marginOf, paintGlyph, sharpnessOn } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

/** The longest side of a texture that every phone supports. */
const LARGEST_CANVAS = 4096;

/** Paints a whole text into one texture. Suits texts that rarely change. */
export class PaintedLettering extends Painting implements Lettering {
  show(layout: TextLayout, style: TextStyle, surface: Surface): void {
    const glyphs = layout.lines.flat();
    const largest = glyphs.reduce((size, glyph) => Math.max(size, glyph.size), 0);
    const margin = marginOf(style, largest);
    const width = layout.width + 2 * margin;
    const height = layout.height + 2 * margin;
    const sharpness = Math.min(sharpnessOn(surface), (LARGEST_CANVAS - 1) / Math.max(width, height));
    // Paint even an empty text. Otherwise the sprite would use PixiJS's empty texture, and each additional texture slows down
    // drawing.
    const painted = paintTexture(
      surface,
      Math.ceil(width * sharpness),
      Math.ceil(height * sharpness),
      (pen, x, y) => {
        pen.setTransform(sharpness, 0, 0, sharpness, x + margin * sharpness, y + margin * sharpness);
        for (const layer of layersOf(style)) {
          for (const glyph of glyphs) paintGlyph(pen, layer, glyph, style);
        }
      },
    );
    this.display(painted, -margin, -margin, sharpness);
  }
}
