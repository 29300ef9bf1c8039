import { Texture } from '../pixi.ts';
import type { Pen, Surface } from '../platform/Platform.ts';
import { type PaintedTexture, SharedTexture, SharedTextures } from './SharedTexture.ts';

/** Paints a picture. `x` and `y` are its upper left corner on the canvas. */
type Paint = (pen: Pen, x: number, y: number) => void;

/** The width of the empty border around each picture. Without a border, neighbouring pictures would be visible at its edges. */
const BORDER = 1;

const sharedTextures = new SharedTextures(BORDER);
useSharedWhiteTexture();
/**
 * The pen of the canvas on which all small pictures are painted. They share one canvas, because phones limit the memory of all
 * canvases together.
 */
let sharedPen: Pen | undefined;

/**
 * Paints a picture and returns it as a texture. Most pictures become parts of a larger texture, because the graphics card
 * switches textures slowly.
 */
export function paintTexture(surface: Surface, width: number, height: number, paint: Paint): PaintedTexture {
  const [fullWidth, fullHeight] = [width + 2 * BORDER, height + 2 * BORDER];
  if (Math.max(fullWidth, fullHeight) > SharedTexture.size)
    return paintSeparateTexture(surface, width, height, paint);
  sharedPen ??= surface.createCanvas(SharedTexture.size, SharedTexture.size).pen;
  sharedPen.setTransform(1, 0, 0, 1, 0, 0);
  sharedPen.clearRect(0, 0, fullWidth, fullHeight);
  paint(sharedPen, BORDER, BORDER);
  // Read the pixels from the canvas. Some hosts can't copy a canvas to the graphics card, and WebGL 1 can't copy a part of a
  // canvas.
  const pixels = new Uint8Array(sharedPen.getImageData(0, 0, fullWidth, fullHeight).data.buffer);
  return sharedTextures.add(fullWidth, fullHeight, pixels)!;
}

/** Paints a picture on a canvas of its own, because it is too large for a texture shared by many pictures. */
function paintSeparateTexture(surface: Surface, width: number, height: number, paint: Paint): PaintedTexture {
  const { pen, source } = surface.createCanvas(width, height);
  paint(pen, 0, 0);
  source.update();
  const texture = new Texture({ source });
  return { texture, release: () => texture.destroy(true) };
}

/**
 * PixiJS draws plain shapes with a white texture. Replaces that texture with a white spot in our shared one, because each
 * additional texture slows down drawing.
 */
function useSharedWhiteTexture(): void {
  const side = 1 + 2 * BORDER;
  const corner = sharedTextures.add(side, side, new Uint8Array(4 * side * side).fill(255))!.texture;
  const white: Texture = Texture.WHITE;
  white.source = corner.source;
  white.frame.copyFrom(corner.frame);
  white.updateUvs();
}
