import { Texture } from '../pixi.ts';
import type { Pen, Surface } from '../platform/Platform.ts';
import { type PaintedTexture, SharedPage, SharedPages } from './SharedPage.ts';

/** Takes the pixels' upper left corner on the canvas. */
type Paint = (pen: Pen, x: number, y: number) => void;

/** Around the pixels, so that the neighbours don't shine in where they are shown between two screen pixels. */
const BORDER = 1;

const pages = new SharedPages(BORDER);
useSharedWhiteTexture();
/** Phones count canvases against a limit of their own, so all share one. */
let sharedPen: Pen | undefined;

/** Paints on the shared canvas, and keeps the outcome in a texture that mostly is a part of a larger one. */
export function paintTexture(surface: Surface, width: number, height: number, paint: Paint): PaintedTexture {
  const [fullWidth, fullHeight] = [width + 2 * BORDER, height + 2 * BORDER];
  if (Math.max(fullWidth, fullHeight) > SharedPage.size)
    return paintSeparateTexture(surface, width, height, paint);
  sharedPen ??= surface.createCanvas(SharedPage.size, SharedPage.size).pen;
  sharedPen.setTransform(1, 0, 0, 1, 0, 0);
  sharedPen.clearRect(0, 0, fullWidth, fullHeight);
  paint(sharedPen, BORDER, BORDER);
  // Some hosts can't copy a canvas to the card, and none can copy a part of one with WebGL 1.
  const pixels = new Uint8Array(sharedPen.getImageData(0, 0, fullWidth, fullHeight).data.buffer);
  return pages.add(fullWidth, fullHeight, pixels)!;
}

/** What is too large for a page has a canvas of its own. */
function paintSeparateTexture(surface: Surface, width: number, height: number, paint: Paint): PaintedTexture {
  const { pen, source } = surface.createCanvas(width, height);
  paint(pen, 0, 0);
  source.update();
  const texture = new Texture({ source });
  return { texture, release: () => texture.destroy(true) };
}

/** Plain shapes show the corner of a white texture. The renderer's own would be one more on many a screen. */
function useSharedWhiteTexture(): void {
  const side = 1 + 2 * BORDER;
  const corner = pages.add(side, side, new Uint8Array(4 * side * side).fill(255))!.texture;
  const white: Texture = Texture.WHITE;
  white.source = corner.source;
  white.frame.copyFrom(corner.frame);
  white.updateUvs();
}
