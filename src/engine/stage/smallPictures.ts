import { Texture, type TextureSource } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import type { Surface } from '../platform/Platform.ts';
import { PermanentSharedTexture } from './PermanentSharedTexture.ts';
import { SharedTextures } from './SharedTexture.ts';

/** Pictures with more pixels than this get a texture of their own. */
const MAX_PIXELS = 288 * 288;
/**
 * The width of the empty border around each picture. Without a border, neighbouring pictures would mix when they are drawn at a
 * small scale.
 */
const BORDER = 4;

const sharedTextures = new SharedTextures(BORDER, PermanentSharedTexture, 2);

/** Returns the texture of a loaded picture. Small pictures are copied into a texture that they share, until it is full. */
export function createTexture(source: TextureSource): Texture {
  const { surface } = platform();
  const { width, height } = source;
  const pixels = surface && width * height <= MAX_PIXELS && readPixels(surface, source);
  const shared = pixels && sharedTextures.add(width + 2 * BORDER, height + 2 * BORDER, pixels);
  if (!shared) return new Texture({ source });
  source.destroy();
  return shared.texture;
}

/**
 * Returns the pixels of a picture and of the empty border around it. Returns undefined if the browser forbids reading a picture
 * from another host.
 */
function readPixels(surface: Surface, { resource, width, height }: TextureSource): Uint8Array | undefined {
  const [fullWidth, fullHeight] = [width + 2 * BORDER, height + 2 * BORDER];
  // Use a new canvas here, not the one on which texts are painted. After a canvas has shown a picture from another host, the
  // browser forbids reading its pixels.
  const { pen, source } = surface.createCanvas(fullWidth, fullHeight);
  try {
    pen.drawImage(resource, BORDER, BORDER);
    return new Uint8Array(pen.getImageData(0, 0, fullWidth, fullHeight).data.buffer);
  } catch {
    return undefined;
  } finally {
    source.destroy();
  }
}
