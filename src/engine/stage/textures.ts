import { CanvasSource, Rectangle, Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import type { Rect } from '../platform/Platform.ts';

/** Textures that come from no file of their own. */
export const textures = {
  /** Shares its pixels with the whole. */
  cut({ source, frame }: Texture, { x, y, width, height }: Rect): Texture {
    return new Texture({ source, frame: new Rectangle(frame.x + x, frame.y + y, width, height) });
  },

  /** Shows a canvas of the host as it was at the last `source.update()`. Nothing where nothing is drawn. */
  ofCanvas(canvas: { width: number; height: number }): Texture | undefined {
    return platform().surface && new Texture({ source: new CanvasSource({ resource: canvas as never }) });
  },
};
