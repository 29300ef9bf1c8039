import { loader } from '../load/loader.ts';
import type { Texture } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { paintTexture } from '../stage/paintTexture.ts';
import type { PaintedTexture } from '../stage/SharedTexture.ts';
import { clock } from '../time/clock.ts';
import type { Glyph } from './layout.ts';
import { type Layer, marginOf, paintGlyph, sharpnessOn } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

const MAX_STAMPS = 1500;
/** The space that a letter needs above and below its baseline, in font sizes. */
const ASCENT = 0.9;
const DESCENT = 0.2;

interface Stamp {
  painted: PaintedTexture;
  texture: Texture;
  /** The texture's upper left corner, relative to the left end of the letter's baseline. */
  offsetX: number;
  offsetY: number;
}

/** Caches painted letters. Each letter is painted once for each combination of font, size and colours. */
export class GlyphAtlas {
  private static newest?: GlyphAtlas;

  readonly sharpness: number;
  private readonly fontsLoaded = loader.fontsLoaded;
  private readonly stamps = new Map<string, Stamp>();

  private constructor(private readonly surface: Surface) {
    this.sharpness = sharpnessOn(surface);
  }

  /**
   * Returns the current atlas. Creates a new one if the screen's resolution or the fonts have changed, or if the atlas is full.
   */
  static current(surface: Surface): GlyphAtlas {
    const old = GlyphAtlas.newest;
    const fits = old?.sharpness === sharpnessOn(surface) && old.fontsLoaded === loader.fontsLoaded;
    if (fits && old.stamps.size <= MAX_STAMPS) return old;
    // Free the old letters in the next frame, because other texts may still show them in this one.
    clock.post(() => {
      for (const { painted } of old?.stamps.values() ?? []) painted.release();
    });
    GlyphAtlas.newest = new GlyphAtlas(surface);
    return GlyphAtlas.newest;
  }

  get isCurrent(): boolean {
    return this === GlyphAtlas.newest;
  }

  stampOf(layer: Layer, glyph: Glyph, style: TextStyle): Stamp {
    const look =
      layer === 'edge'
        ? `${style.edgeColor} ${style.edgeWidth} ${style.drop}`
        : `${glyph.color} ${style.thicken}`;
    const key = `${glyph.letter} ${look} ${glyph.face.css(glyph.size)}`;
    const stamp = this.stamps.get(key) ?? this.paint(layer, glyph, style);
    this.stamps.set(key, stamp);
    return stamp;
  }

  private paint(layer: Layer, glyph: Glyph, style: TextStyle): Stamp {
    const { sharpness } = this;
    const margin = marginOf(style, glyph.size);
    const baseline = margin + glyph.size * ASCENT;
    const width = Math.ceil((glyph.advance + 2 * margin) * sharpness);
    const height = Math.ceil((baseline + glyph.size * DESCENT + margin) * sharpness);
    const painted = paintTexture(this.surface, width, height, (pen, x, y) => {
      pen.setTransform(sharpness, 0, 0, sharpness, x, y);
      paintGlyph(pen, layer, { ...glyph, x: margin, y: baseline }, style);
    });
    return { painted, texture: painted.texture, offsetX: -margin, offsetY: -baseline };
  }
}
