import sharp from 'sharp';
import { cached, digest } from '../build/cache.ts';
import { encodeWebp } from './kit/encode.ts';
import { render, svgPage } from './kit/render.ts';
import type { Picture } from './picture.ts';
import { type Atlas, GUTTER, type Placed } from './placements.ts';

/**
 * Atlases with sliced pictures get a higher quality. Otherwise stretching would turn compression noise into visible streaks.
 */
const WEBP_QUALITY = { sliced: 88, whole: 80 };
/**
 * Pictures with more px than this are rendered with less oversampling. Otherwise their blurs would slow down the first build.
 */
const LARGE_PICTURE_PX = 200_000;

async function renderPicture({ name, width, height, margin, scale, draw }: Picture): Promise<Buffer> {
  try {
    const body = await draw(width, height);
    if (typeof body !== 'string') return body;
    const [w, h] = [width + margin * 2, height + margin * 2];
    return await render(
      svgPage(w, h, body, `${-margin} ${-margin} ${w} ${h}`),
      scale,
      w * h * scale ** 2 > LARGE_PICTURE_PX ? 1.25 : 1.5,
    );
  } catch (cause) {
    throw new Error(`The picture ${name} cannot be drawn: ${cause}`, { cause });
  }
}

async function tileWithGutter(image: Buffer, [x, y, width, height]: Placed['frame']) {
  const { data, info } = await sharp(image)
    .resize(width, height, { fit: 'fill' })
    .extend({ left: GUTTER, right: GUTTER, top: GUTTER, bottom: GUTTER, extendWith: 'copy' })
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return { data, left: x - GUTTER, top: y - GUTTER, width: info.width, height: info.height };
}

export async function drawAtlas({ width, height, placed }: Atlas): Promise<Buffer> {
  const images = await Promise.all(placed.map(({ picture }) => renderPicture(picture)));
  const frames = placed.map(({ frame }) => frame);
  const sheet = await cached(`atlas ${JSON.stringify(frames)} ${digest(...images)}`, async () => {
    const pixels = Buffer.alloc(width * height * 4);
    for (const { data, left, top, ...size } of await Promise.all(
      images.map((image, i) => tileWithGutter(image, frames[i])),
    ))
      for (let row = 0; row < size.height; row++)
        data.copy(pixels, ((top + row) * width + left) * 4, row * size.width * 4, (row + 1) * size.width * 4);
    return sharp(pixels, { raw: { width, height, channels: 4 } })
      .png({ compressionLevel: 1 })
      .toBuffer();
  });
  return encodeWebp(
    sheet,
    placed.some(({ picture }) => picture.slice) ? WEBP_QUALITY.sliced : WEBP_QUALITY.whole,
  );
}
