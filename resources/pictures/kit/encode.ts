import sharp from 'sharp';
import { cached, digest } from '../../build/cache.ts';

/** About a hundred steps of opacity: shadows stay smooth and weigh a quarter less. */
const ALPHA_QUALITY = 81;
const EFFORT = 5;

/** A picture as the game gets it: WebP, whatever its name ends in. quality: 1 to 100. */
export function encodeWebp(image: Uint8Array, quality = 86): Promise<Buffer> {
  return cached(`encode webp ${quality} ${ALPHA_QUALITY} ${EFFORT} ${digest(image)}`, () =>
    sharp(image)
      .webp({ quality, alphaQuality: ALPHA_QUALITY, smartSubsample: true, effort: EFFORT })
      .toBuffer(),
  );
}
