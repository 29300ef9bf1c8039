import { Container, Sprite } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { GlyphAtlas } from './GlyphAtlas.ts';
import type { TextLayout } from './layout.ts';
import { type Lettering, layersOf } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

/** A text put together from the letters of the glyph atlas: changing it paints and uploads nothing. */
export class StampedLettering implements Lettering {
  readonly view = new Container<Sprite>();
  private atlas?: GlyphAtlas;

  get isValid(): boolean {
    return this.atlas?.isCurrent ?? false;
  }

  show(layout: TextLayout, style: TextStyle, surface: Surface): void {
    const atlas = GlyphAtlas.current(surface);
    const sprites = this.view.children;
    const glyphs = layout.lines.flat();
    let used = 0;
    for (const layer of layersOf(style)) {
      for (const glyph of glyphs) {
        const { texture, offsetX, offsetY } = atlas.stampOf(layer, glyph, style);
        const sprite = sprites[used++] ?? this.view.addChild(new Sprite());
        sprite.texture = texture;
        sprite.position.set(glyph.x + offsetX, glyph.y + offsetY);
        sprite.scale.set(1 / atlas.sharpness);
      }
    }
    // Hiding or removing a spare sprite would make the renderer sort the whole stage anew.
    for (const spare of sprites.slice(used)) spare.scale.set(0);
    this.atlas = atlas;
  }
}
