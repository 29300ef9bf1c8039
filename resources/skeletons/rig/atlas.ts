// Finds a place for each picture of a rig in one texture. Only `paintTexture` draws the pictures.
import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import sharp from 'sharp';
import type { RegionData } from '../../../src/engine/skeleton/format.ts';
import { encodeWebp } from '../../pictures/kit/encode.ts';
import { render, svgPage } from '../../pictures/kit/render.ts';
import { type Art, jointsOf, type Rig } from './rig.ts';

export interface Atlas {
  /**
   * The size of the whole texture, which is only as large as the packed pictures need.
   */
  width: number;
  height: number;
  /**
   * placeholder
   */
  regions: Map<Art, RegionData>;
}

const LARGEST = 2048;
/** Space between pictures. Otherwise neighbours would shine through when the texture is shown smaller. */
const GAP = 4;
const QUALITY = 68;

export function packTexture(rig: Rig): Atlas {
  // Pictures are told apart by object, not by content. The links of a rope share one `Art` and
  // therefore one region, whereas two equal calls of `art` would take up space twice.
  const arts = new Set(jointsOf(rig).flatMap(({ part }) => part.art ?? []));
  const regions = new Map<Art, RegionData>();
  for (const art of arts) {
    // Rounded up to whole px: a face of 84 x 76 at density 1.8 becomes 152 x 137.
    const [width, height] = art.box.slice(2).map(side => Math.ceil(side * art.density));
    regions.set(art, { name: `p${regions.size}`, x: 0, y: 0, width, height });
  }
  const packer = new MaxRectsPacker(LARGEST, LARGEST, GAP, { smart: true, pot: false, border: 1 });
  // Large pictures go first, while there is still unbroken space. The names were given before, so
  // they do not depend on this order.
  const longestFirst = [...regions.values()].sort(
    (a, b) => Math.max(b.width, b.height) - Math.max(a.width, a.height),
  );
  for (const region of longestFirst) {
    // Writes the place into the object that `regions` already holds, so the map is complete after
    // this loop.
    const { x, y } = packer.add(region.width, region.height, region);
    Object.assign(region, { x, y });
  }
  // The packer opens another bin when one is full. A rig without any picture has no bin and fails
  // here too.
  if (packer.bins.length !== 1)
    throw new Error(`The pictures of a rig must fit one texture of ${LARGEST} px`);
  return { width: packer.bins[0].width, height: packer.bins[0].height, regions };
}

export async function paintTexture({ width, height, regions }: Atlas): Promise<Buffer> {
  const layers = await Promise.all(
    [...regions].map(async ([{ box, draw, density }, region]) => {
      // The view is computed from the rounded region, not from the box. Otherwise the rounding
      // would stretch the picture slightly, and it would no longer match the scale of 1 / density
      // in the skeleton.
      const view = `${box[0]} ${box[1]} ${region.width / density} ${region.height / density}`;
      const input = await render(svgPage(region.width, region.height, draw(), view));
      return { input, left: region.x, top: region.y };
    }),
  );
  // The PNG is only a lossless step on the way to WebP, so it is barely compressed to save time.
  const sheet = sharp({ create: { width, height, channels: 4, background: '#0000' } }).composite(layers);
  return encodeWebp(await sheet.png({ compressionLevel: 1 }).toBuffer(), QUALITY);
}
