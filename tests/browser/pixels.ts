import type { Page } from 'playwright-core';
import sharp from 'sharp';

/** Smaller differences in a color channel (0 to 255) come from rounding. */
const INVISIBLE_DIFFERENCE = 8;

interface Pixels {
  width: number;
  height: number;
  rgb: Buffer;
}

/** Draws one more frame, and returns a screenshot of the canvas and all that covers it. */
export async function readPixels(page: Page): Promise<Pixels> {
  const clip = await page.evaluate(async () => {
    await window.player.advance(0);
    return window.host.canvas.getBoundingClientRect().toJSON();
  });
  const picture = sharp(await page.screenshot({ clip })).removeAlpha();
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  return { width: info.width, height: info.height, rgb: data };
}

/** Compares the rows from `top` up to `bottom`. Returns 1 if the pictures have different sizes. */
export function shareOfDifferentPixels(a: Pixels, b: Pixels, top = 0, bottom = a.height): number {
  if (a.width !== b.width || a.height !== b.height) return 1;
  let different = 0;
  for (let at = top * a.width * 3; at < bottom * a.width * 3; at += 3) {
    if (
      [at, at + 1, at + 2].some(channel => Math.abs(a.rgb[channel] - b.rgb[channel]) > INVISIBLE_DIFFERENCE)
    )
      different++;
  }
  return different / ((bottom - top) * a.width);
}

export function toGrey(pixels: Pixels): Pixels {
  const rgb = Buffer.from(pixels.rgb);
  for (let at = 0; at < rgb.length; at += 3) {
    rgb.fill(Math.round(0.299 * rgb[at] + 0.587 * rgb[at + 1] + 0.114 * rgb[at + 2]), at, at + 3);
  }
  return { ...pixels, rgb };
}

/** Returns the share of pixels with this color. Invisible differences from the color are ignored. */
export function shareOfColor({ width, height, rgb }: Pixels, color: number[]): number {
  let count = 0;
  for (let at = 0; at < rgb.length; at += 3) {
    if (color.every((value, channel) => Math.abs(rgb[at + channel] - value) <= INVISIBLE_DIFFERENCE)) count++;
  }
  return count / (width * height);
}
