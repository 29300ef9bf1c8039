import sharp from 'sharp';

export const GIF_SIZE = { width: 96, height: 80 };

/** Creates a GIF of random noise in `colours` shades of grey. It has one frame for each item of `delay`. */
export async function noiseGif(colours: number, delay: number[], options: { progressive?: boolean } = {}) {
  const { width, height } = GIF_SIZE;
  const pixels = Buffer.alloc(width * height * delay.length * 3);
  for (let at = 0; at < pixels.length; at += 3) {
    pixels.fill(Math.floor(Math.random() * colours) * Math.floor(255 / (colours - 1)), at, at + 3);
  }
  const raw = { width, height: height * delay.length, pageHeight: height, channels: 3 as const };
  const file = await sharp(pixels, { raw })
    .gif({ colours, delay, loop: 3, dither: 0, ...options })
    .toBuffer();
  return new Uint8Array(file).buffer;
}
