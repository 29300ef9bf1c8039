// Renders SVG to pixels. Results are cached and reused while the SVG stays the same.
import { createRequire } from 'node:module';
import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import { cached, digest } from '../../build/cache.ts';
import { FACES } from '../../fonts/faces.ts';

export const svgPage = (width: number, height: number, body: string, viewBox = `0 0 ${width} ${height}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`;

/** Returns a hash of the SVG. Drawings that differ only in the numbers of their ids get the same hash. */
export function fingerprint(svg: string): string {
  const numbers = new Map<string, number>();
  const renumbered = svg.replace(/\bi\d+_/g, id => {
    if (!numbers.has(id)) numbers.set(id, numbers.size);
    return `i${numbers.get(id)}_`;
  });
  return digest(renumbered);
}

async function draw(svg: string, zoom: number) {
  // Load only the fonts that the drawing uses, because each sans font weighs 10 MB.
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

/**
 * Renders a page as PNG. It is first drawn `oversampling` times larger and then scaled down. Otherwise edges would look jagged
 * where SVG filters are used.
 */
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
