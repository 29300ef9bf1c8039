// Calculates where each picture lies in its atlas. This needs only the declared sizes, so nothing is drawn.
import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import type { PictureData } from '../../src/ui/package/format.ts';
import { SourceError } from '../build/source.ts';
import { BACKDROPS, backgroundFile } from '../landscapes/backdrops.ts';
import { SIZE } from '../landscapes/paint.ts';
import { ATLASES, LATER, type PackageName } from './catalog.ts';
import type { Picture } from './picture.ts';

export const LARGEST_ATLAS = 2048;
/**
 * The outermost px of each picture are repeated this many times around it. Otherwise neighbours would shine through when the
 * game shows the picture at a quarter of its size.
 */
export const GUTTER = 4;
const CATALOG = 'resources/pictures/catalog.ts';

export interface Placed {
  picture: Picture;
  frame: PictureData['frame'];
}
export interface Atlas {
  path: string;
  width: number;
  height: number;
  placed: Placed[];
}

export function packAtlas(path: string, pictures: Picture[]): Atlas {
  const cells = pictures.map(({ width, height, margin, scale }) => {
    const side = (body: number) => Math.round((body + 2 * margin) * scale) + 2 * GUTTER;
    return { x: 0, y: 0, width: side(width), height: side(height), oversized: false };
  });
  const packer = new MaxRectsPacker<(typeof cells)[number]>(LARGEST_ATLAS, LARGEST_ATLAS, 0, {
    smart: true,
    pot: false,
  });
  packer.addArray([...cells]);
  if (packer.bins.length > 1 || cells.some(cell => cell.oversized))
    throw new SourceError(CATALOG, `${path} is full: move a subject to another atlas`);
  const placed = cells.map(
    ({ x, y, width, height }, i): Placed => ({
      picture: pictures[i],
      frame: [x + GUTTER, y + GUTTER, width - 2 * GUTTER, height - 2 * GUTTER],
    }),
  );
  const width = Math.max(GUTTER, ...cells.map(cell => cell.x + cell.width));
  const height = Math.max(GUTTER, ...cells.map(cell => cell.y + cell.height));
  return { path, width, height, placed };
}

export const atlasesOf = (name: PackageName): Atlas[] => [
  ...Object.entries(ATLASES[name]).map(([atlas, pictures]) =>
    packAtlas(`res/fui/${name}_${atlas}.png`, pictures),
  ),
  ...Object.entries(name === 'game' ? LATER : {}).map(([atlas, pictures]) =>
    packAtlas(`res/later/${atlas}.png`, pictures),
  ),
];

/** Describes the backdrop of a scene. It is a file of its own, which is fetched when the scene opens, not with the lobby. */
const backdrop = (name: string): [string, PictureData] => [
  name,
  { atlas: backgroundFile(name), frame: [0, 0, SIZE.width, SIZE.height], scale: 1, margin: 0, ...SIZE },
];

/** Returns the pictures of a package by name, in the format of the package file. */
export function placementsOf(name: PackageName): Record<string, PictureData> {
  const entries = atlasesOf(name).flatMap(({ path, placed }) =>
    placed.map(({ picture: { name, draw: _, ...measures }, frame }): [string, PictureData] => [
      name,
      { atlas: path, frame, ...measures },
    ]),
  );
  if (name === 'game') entries.push(...Object.keys(BACKDROPS).map(backdrop));
  const twice = entries.find(([name], i) => entries.findIndex(([other]) => other === name) < i);
  if (twice) throw new SourceError(CATALOG, `two pictures of the package ${name} are called ${twice[0]}`);
  return Object.fromEntries(entries);
}
