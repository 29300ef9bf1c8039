import sharp from 'sharp';
import { cached, digest } from '../../build/cache.ts';

/** This leaves about a hundred steps of opacity. Shadows stay smooth, and files are a quarter smaller. */
const ALPHA_QUALITY = 81;
const EFFORT = 5;

/** Encodes a picture for the game as WebP, even if its file name ends in .png or .jpg. `quality` is 1 to 100. */
export function encodeWebp(image: Uint8Array, quality = 86): Promise<Buffer> {
  return cached(`encode webp ${quality} ${ALPHA_QUALITY} ${EFFORT} ${digest(image)}`, () =>
    sharp(image)
      .webp({ quality, alphaQuality: ALPHA_QUALITY, smartSubsample: true, effort: EFFORT })
      .toBuffer(),
  );
}
