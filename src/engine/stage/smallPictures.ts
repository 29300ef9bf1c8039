import { Texture, type TextureSource } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import type { Surface } from '../platform/Platform.ts';
import { PicturePage } from './PicturePage.ts';
import { SharedPages } from './SharedPage.ts';

/** In pixels, however long it is. */
const MAX_PIXELS = 288 * 288;
/** Around each picture: its mipmaps blend it with what lies beside it. */
const BORDER = 4;

const pages = new SharedPages(BORDER, PicturePage, 2);

/** The texture of a loaded picture. A small one moves to the pages that all such share, while these have room. */
export function createTexture(source: TextureSource): Texture {
  const { surface } = platform();
  const { width, height } = source;
  const pixels = surface && width * height <= MAX_PIXELS && readPixels(surface, source);
  const print = pixels && pages.add(width + 2 * BORDER, height + 2 * BORDER, pixels);
  if (!print) return new Texture({ source });
  source.destroy();
  return print.texture;
}

/** With the border. Nothing where the host lets no one read a picture from elsewhere. */
function readPixels(surface: Surface, { resource, width, height }: TextureSource): Uint8Array | undefined {
  const [fullWidth, fullHeight] = [width + 2 * BORDER, height + 2 * BORDER];
  // Not the canvas of the lettering, which could then not be read either.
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
