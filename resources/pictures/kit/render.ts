// From SVG to pixels. What was rendered once is taken from the cache as long as its SVG stays the same.
import { createRequire } from 'node:module';
import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import { cached, digest } from '../../build/cache.ts';
import { FACES } from '../../fonts/faces.ts';

export const svgPage = (width: number, height: number, body: string, viewBox = `0 0 ${width} ${height}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`;

/** The same for two drawings that differ only in the running numbers of their ids. */
export function fingerprint(svg: string): string {
  const numbers = new Map<string, number>();
  const renumbered = svg.replace(/\bi\d+_/g, id => {
    if (!numbers.has(id)) numbers.set(id, numbers.size);
    return `i${numbers.get(id)}_`;
  });
  return digest(renumbered);
}

async function draw(svg: string, zoom: number) {
  // The sans files weigh 10 MB each, so only the faces that the drawing names are read.
  const fontFiles = Object.values(FACES)
    .filter(face => svg.includes(`font-family="${face.family}"`))
    .map(face => createRequire(import.meta.url).resolve(face.file));
  const font = { fontFiles, loadSystemFonts: false };
  const image = await renderAsync(svg, { fitTo: { mode: 'zoom', value: zoom }, font });
  const { width, height } = image;
  return {
    pixels: sharp(image.pixels, { raw: { width, height, channels: 4, premultiplied: true } }),
    width,
    height,
  };
}

/** PNG of a page, times scale. Drawn `fine` times larger and scaled down, because filters cut hard edges. */
export function render(svg: string, scale = 1, oversampling = 2): Promise<Buffer> {
  return cached(`svg ${fingerprint(svg)} ${scale} ${oversampling}`, async () => {
    const { pixels, width, height } = await draw(svg, scale * oversampling);
    const size = { width: Math.round(width / oversampling), height: Math.round(height / oversampling) };
    return pixels
      .resize({ ...size, kernel: 'lanczos3', fit: 'fill' })
      .png({ compressionLevel: 2 })
      .toBuffer();
  });
}
