import { loader } from '../load/loader.ts';
import { Rectangle, Texture } from '../pixi.ts';
import type { PaintCanvas, Surface } from '../platform/Platform.ts';
import type { Glyph } from './layout.ts';
import { type Layer, marginOf, paintGlyph, sharpnessOn } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

/** Small pages, since a page goes to the graphics card whole whenever a letter is added. */
const PAGE_SIZE = 512;
const MOST_PAGES = 24;
/** In font sizes: the room of a letter above and below its baseline. */
const ASCENT = 0.9;
const DESCENT = 0.2;

interface Stamp {
  texture: Texture;
  /** From the left end of the letter's baseline to the texture's corner. */
  offsetX: number;
  offsetY: number;
}

/** Single letters, painted once per look onto shared pages. */
export class GlyphAtlas {
  private static newest?: GlyphAtlas;

  readonly sharpness: number;
  private readonly fontsLoaded = loader.fontsLoaded;
  private readonly stamps = new Map<string, Stamp>();
  private readonly pages: PaintCanvas[] = [];
  private readonly changed = new Set<PaintCanvas['source']>();
  private row = { x: 0, y: 0, height: 0 };

  private constructor(private readonly surface: Surface) {
    this.sharpness = sharpnessOn(surface);
  }

  /** A new atlas takes over when the screen or the fonts have changed, or when names have filled the old one. */
  static on(surface: Surface): GlyphAtlas {
    const old = GlyphAtlas.newest;
    const fits = old?.sharpness === sharpnessOn(surface) && old.fontsLoaded === loader.fontsLoaded;
    if (fits && old.pages.length <= MOST_PAGES) return old;
    for (const page of old?.pages ?? []) page.source.unload();
    GlyphAtlas.newest = new GlyphAtlas(surface);
    return GlyphAtlas.newest;
  }

  get isNewest(): boolean {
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

  /** Sends the pages with new letters to the graphics card. */
  flush(): void {
    for (const source of this.changed) source.update();
    this.changed.clear();
  }

  private paint(layer: Layer, glyph: Glyph, style: TextStyle): Stamp {
    const { sharpness } = this;
    const margin = marginOf(style, glyph.size);
    const baseline = margin + glyph.size * ASCENT;
    const frame = this.reserve(
      Math.ceil((glyph.advance + 2 * margin) * sharpness),
      Math.ceil((baseline + glyph.size * DESCENT + margin) * sharpness),
    );
    const { pen, source } = this.pages[this.pages.length - 1];
    pen.setTransform(sharpness, 0, 0, sharpness, frame.x, frame.y);
    paintGlyph(pen, layer, { ...glyph, x: margin, y: baseline }, style);
    this.changed.add(source);
    return { texture: new Texture({ source, frame }), offsetX: -margin, offsetY: -baseline };
  }

  /** Room on the last page, row by row. */
  private reserve(width: number, height: number): Rectangle {
    if (this.row.x + width > PAGE_SIZE) this.row = { x: 0, y: this.row.y + this.row.height, height: 0 };
    if (!this.pages.length || this.row.y + height > PAGE_SIZE || width > PAGE_SIZE) {
      this.pages.push(this.surface.createCanvas(Math.max(PAGE_SIZE, width), Math.max(PAGE_SIZE, height)));
      this.row = { x: 0, y: 0, height: 0 };
    }
    const frame = new Rectangle(this.row.x, this.row.y, width, height);
    this.row.x += width;
    this.row.height = Math.max(this.row.height, height);
    return frame;
  }
}
