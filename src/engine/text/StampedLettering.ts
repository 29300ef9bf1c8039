import { Container, Sprite } from '../pixi.ts';
import type { Surface } from '../platform/Platform.ts';
import { GlyphAtlas } from './GlyphAtlas.ts';
import type { TextLayout } from './layout.ts';
import { type Lettering, layersOf } from './lettering.ts';
import type { TextStyle } from './TextStyle.ts';

/**
 * Draws a text with one sprite for each letter, taken from the glyph atlas. Suits texts that change often, because most changes
 * need no painting.
 */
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
    // Scale unused sprites to 0. Hiding or removing them would make the renderer rebuild its draw list for the whole stage.
    for (const spare of sprites.slice(used)) spare.scale.set(0);
    this.atlas = atlas;
  }
}
