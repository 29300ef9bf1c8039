import { Sprite, Texture } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import type { Node } from '../stage/Node.ts';
import { timers } from '../time/timers.ts';
import type { TextLayout } from './layout.ts';
import { type Lettering, layersOf, marginOf, paintGlyph, sharpnessOn } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

/** The longest side of a texture that every phone takes. */
const LARGEST_CANVAS = 4096;
const RELEASE_CHECK_INTERVAL = 10_000;

/** A whole text painted on a canvas of its own, which it gives up once the text is out of sight. */
export class PaintedLettering implements Lettering {
  readonly view = new Sprite();
  intact = false;

  private painted?: Texture;

  constructor(private readonly text: Node) {}

  show(layout: TextLayout, style: TextStyle, surface: Surface): void {
    this.release();
    this.intact = true;
    const glyphs = layout.lines.flat();
    if (!glyphs.length) return;

    const largest = glyphs.reduce((size, glyph) => Math.max(size, glyph.size), 0);
    const margin = marginOf(style, largest);
    const width = layout.width + 2 * margin;
    const height = layout.height + 2 * margin;
    const sharpness = Math.min(sharpnessOn(surface), (LARGEST_CANVAS - 1) / Math.max(width, height));
    const { pen, source } = surface.createCanvas(Math.ceil(width * sharpness), Math.ceil(height * sharpness));
    pen.setTransform(sharpness, 0, 0, sharpness, margin * sharpness, margin * sharpness);
    for (const layer of layersOf(style)) {
      for (const glyph of glyphs) paintGlyph(pen, layer, glyph, style);
    }
    source.update();

    this.painted = new Texture({ source });
    this.view.texture = this.painted;
    this.view.position.set(-margin);
    this.view.scale.set(1 / sharpness);
    timers.loop(RELEASE_CHECK_INTERVAL, this.releaseIfUnseen, this);
  }

  private releaseIfUnseen(): void {
    if (!this.text.shown) this.release();
  }

  private release(): void {
    this.intact = false;
    timers.clearAll(this);
    if (!this.view.destroyed) this.view.texture = Texture.EMPTY;
    this.painted?.destroy(true);
    this.painted = undefined;
  }
}
