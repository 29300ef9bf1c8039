import { CanvasSource, Rectangle, Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import type { Rect } from '../platform/Platform.ts';

/** Creates textures that have no file of their own. */
export const textures = {
  /** Returns a part of a texture. Both share the same pixels. */
  cut({ source, frame }: Texture, { x, y, width, height }: Rect): Texture {
    return new Texture({ source, frame: new Rectangle(frame.x + x, frame.y + y, width, height) });
  },

  /**
   * Returns a texture that shows a canvas of the host. After the canvas has changed, call `source.update()`. Returns undefined
   * if the platform draws nothing, as in headless tests.
   */
  createFromCanvas(canvas: { width: number; height: number }): Texture | undefined {
    return platform().surface && new Texture({ source: new CanvasSource({ resource: canvas as never }) });
  },
};
