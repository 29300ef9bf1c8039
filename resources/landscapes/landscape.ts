import { readFileSync } from 'node:fs';
import sharp from 'sharp';
import { cached } from '../build/cache.ts';
import { fingerprint, render, svgPage } from '../pictures/kit/render.ts';
import { paint, type Scene, SIZE } from './paint.ts';

const painterCode = () =>
  ['paint.ts', 'noise.ts'].map(name => readFileSync(new URL(name, import.meta.url))).join('');

/** Returns a landscape of 720 x 1600 px as PNG. */
export function landscape({ extras, ...painting }: Scene): Promise<Buffer> {
  const svg = svgPage(SIZE.width, SIZE.height, extras());
  return cached(`landscape ${painterCode()} ${JSON.stringify(painting)} ${fingerprint(svg)}`, async () => {
    const over = render(svg, 1, 1);
    return sharp(paint(painting), { raw: { ...SIZE, channels: 3 } })
      .composite([{ input: await over }])
      .removeAlpha()
      .png({ compressionLevel: 2 })
      .toBuffer();
  });
}
