import sharp from 'sharp';
import { cached, digest } from '../../build/cache.ts';
import { PICTURE_FORMAT } from '../../build/resource.ts';

/** About a hundred steps of opacity: shadows stay smooth and weigh a quarter less. */
const ALPHA_QUALITY = 81;
const EFFORT = 5;

/** A picture as the game gets it, whatever its name ends in. quality: 1 to 100, for WebP only. */
export function encode(image: Uint8Array, quality = 86): Promise<Buffer> {
  return cached(`encode ${PICTURE_FORMAT} ${quality} ${ALPHA_QUALITY} ${EFFORT} ${digest(image)}`, () =>
    PICTURE_FORMAT === 'png'
      ? sharp(image).png({ compressionLevel: 9 }).toBuffer()
      : sharp(image)
          .webp({ quality, alphaQuality: ALPHA_QUALITY, smartSubsample: true, effort: EFFORT })
          .toBuffer(),
  );
}
