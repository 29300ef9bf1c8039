import sharp from 'sharp';
import type { Resource } from '../build/resource.ts';
import { landscape } from '../landscapes/landscape.ts';
import { dawn } from '../landscapes/scenes/waters.ts';
import { encodeWebp } from './kit/encode.ts';
import { render, svgPage } from './kit/render.ts';
import { group } from './kit/soft.ts';
import { emblem, logo } from './subjects/loading.ts';

const SIZE = { width: 400, height: 320 };
/** The part of the first landscape that shows mountains above and water below. */
const LANDSCAPE_SECTION = { left: 0, top: 600, width: 720, height: 576 };

async function draw(): Promise<Buffer> {
  const art = group(emblem(), 'translate(80 98) scale(.46)') + group(logo(), 'translate(52 0) scale(.45)');
  const card = sharp(await landscape(dawn))
    .extract(LANDSCAPE_SECTION)
    .resize(SIZE)
    .composite([{ input: await render(svgPage(SIZE.width, SIZE.height, art)) }]);
  return encodeWebp(await card.png().toBuffer());
}

/** The background on which pictures for sharing are drawn. */
export const shareCard: Resource = { path: 'res/assets/other/shareBg.png', size: SIZE, make: draw };
