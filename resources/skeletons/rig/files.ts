// Lists the two files of each skeleton, its data and its texture. They are made from a rig, or from an export of the animation
// editor that replaces the rig.
import { existsSync, readFileSync } from 'node:fs';
import { basename, join, relative } from 'node:path';
import { packJson } from '../../../src/engine/codec/zip.ts';
import { ROOT } from '../../build/cache.ts';
import type { Resource } from '../../build/resource.ts';
import { SourceError } from '../../build/source.ts';
import { encodeWebp } from '../../pictures/kit/encode.ts';
import { packTexture, paintTexture } from './atlas.ts';
import { bake } from './bake.ts';
import type { Rig } from './rig.ts';

const EXPORTS = join(ROOT, 'resources/skeletons/exports');
/**
 * Byte positions fixed by the PNG format: the letters PNG follow one leading byte, and the header
 * chunk holds width and height as big-endian 32-bit numbers.
 */
const PNG_HEAD = { signature: 1, width: 16, height: 20 };

/** The keys are addresses below res/, without the extension. */
export type Catalog = Record<string, Rig>;

export const inFolder = (folder: string, rigs: Catalog): Catalog =>
  Object.fromEntries(Object.entries(rigs).map(([name, rig]) => [`${folder}/${name}`, rig]));

/**
 * Packs at once, because the size of the texture must be known before anything is made and both
 * files need the same atlas. Baking and painting wait until `make` is called.
 */
function generated(address: string, rig: Rig): Resource[] {
  const atlas = packTexture(rig);
  return [
    { path: `res/${address}.sk`, make: () => packJson(bake(basename(address), rig, atlas)) },
    {
      path: `res/${address}.png`,
      size: { width: atlas.width, height: atlas.height },
      make: () => paintTexture(atlas),
    },
  ];
}

/**
 * Reading and parsing share one `try`, so a file that is absent and one that is damaged both lead
 * to an error with the file's path.
 */
function readExport<Content>(file: string, parse: (bytes: Buffer) => Content): Content {
  try {
    return parse(readFileSync(file));
  } catch (error) {
    throw new SourceError(relative(ROOT, file), (error as Error).message);
  }
}

function pngSize(bytes: Buffer) {
  // `indexOf` returns -1 when the letters do not occur, so this also rejects short or empty files.
  if (bytes.indexOf('PNG') !== PNG_HEAD.signature) throw new Error('is no PNG');
  return { width: bytes.readUInt32BE(PNG_HEAD.width), height: bytes.readUInt32BE(PNG_HEAD.height) };
}

/**
 * `stem` is the path of the export without its endings. The picture's header is read immediately
 * for `size`, so a broken PNG already fails in `filesOf`. The JSON files are read only in `make`.
 */
function exported(address: string, stem: string): Resource[] {
  const json = (ending: string): unknown => readExport(stem + ending, bytes => JSON.parse(bytes.toString()));
  const picture = `${stem}_tex.png`;
  return [
    {
      path: `res/${address}.sk`,
      make: () => packJson({ skeleton: json('_ske.json'), atlas: json('_tex.json') }),
    },
    {
      path: `res/${address}.png`,
      size: readExport(picture, pngSize),
      make: () => encodeWebp(readFileSync(picture)),
    },
  ];
}

/**
 * The file ending in `_ske.json` alone decides. Once it exists, the rig is ignored, and the two
 * texture files must be there as well. `exportsFolder` can be replaced so that tests do not depend
 * on real exports.
 */
export function filesOf(catalog: Catalog, exportsFolder = EXPORTS): Resource[] {
  return Object.entries(catalog).flatMap(([address, rig]) => {
    const stem = join(exportsFolder, address);
    return existsSync(`${stem}_ske.json`) ? exported(address, stem) : generated(address, rig);
  });
}
