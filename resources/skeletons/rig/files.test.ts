/*
 * Checks both origins of a skeleton's files through `filesOf`: a small rig that is baked and
 * painted, and an export that takes its place. Each test works with its own temporary exports
 * folder. While that folder holds no skeleton file, the rig is used, and `exportFlag` switches to
 * the export by writing one. The tests then make the resources and look at the unpacked data and
 * the real pixels.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { unpackJson } from '../../../src/engine/codec/zip.ts';
import type { SkeletonFile } from '../../../src/engine/skeleton/format.ts';
import { box } from '../../pictures/kit/soft.ts';
import { filesOf } from './files.ts';
import { art, loop, singleClip } from './rig.ts';

/**
 * The box lies away from 0 0, so a drawing that ignored the box's origin would miss the region and
 * fail the colour check.
 */
const patch = (colour: string, density: number) =>
  art([10, -30, 40, 20], () => box(10, -30, 40, 20, 0, `fill="${colour}"`), density);
/**
 * The densities differ, so the same box takes 40 x 20 px for red and 80 x 40 px for blue.
 */
const catalog = { 'ani/flag': singleClip(loop(1), { art: patch('#f00', 1) }, { art: patch('#00f', 2) }) };

let exportsFolder: string;
beforeEach(() => {
  exportsFolder = mkdtempSync(join(tmpdir(), 'exports-'));
  mkdirSync(join(exportsFolder, 'ani'));
});
afterEach(() => rmSync(exportsFolder, { recursive: true }));

/**
 * Writes all three files of an export. Only the text of the skeleton varies, and the picture's 24
 * x 12 px differ from the size the rig would get.
 */
async function exportFlag(skeleton: string) {
  const stem = join(exportsFolder, 'ani/flag');
  writeFileSync(`${stem}_ske.json`, skeleton);
  writeFileSync(`${stem}_tex.json`, '{ "SubTexture": [] }');
  await sharp({ create: { width: 24, height: 12, channels: 4, background: '#0f0' } }).toFile(
    `${stem}_tex.png`,
  );
}

test("a skeleton's texture has its declared size and shows each picture at its place in the atlas", async () => {
  const [data, picture] = filesOf(catalog, exportsFolder);
  const { atlas }: SkeletonFile = unpackJson((await data.make()) as Uint8Array);
  const { data: pixels, info } = await sharp(await picture.make())
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const colours = atlas.SubTexture.map(({ x, y, width, height }) => {
    // Index of the middle pixel of a region: full rows above it, then the px to its left, times
    // four channels. The regions have even sides, so the index is a whole number.
    const at = ((y + height / 2) * info.width + x + width / 2) * 4;
    // WebP changes the colours slightly, so each channel is rounded to fully off or fully on.
    return [...pixels.subarray(at, at + 4)].map(value => Math.round(value / 255));
  });
  expect(info).toMatchObject(picture.size!);
  // The regions keep the order of the parts in the rig, although blue is packed first because it
  // is larger.
  expect(colours).toEqual([
    [1, 0, 0, 1],
    [0, 0, 1, 1],
  ]);
});

test('a skeleton that was exported from the animation editor replaces the generated skeleton', async () => {
  await exportFlag('{ "armature": [] }');
  const [data, picture] = filesOf(catalog, exportsFolder);
  expect(unpackJson((await data.make()) as Uint8Array)).toEqual({
    skeleton: { armature: [] },
    atlas: { SubTexture: [] },
  });
  expect(picture).toMatchObject({ path: 'res/ani/flag.png', size: { width: 24, height: 12 } });
});

test('a damaged skeleton file from the animation editor causes an error that names the file', async () => {
  await exportFlag('{ "armature": ');
  // `make` is handed over without a call, so that `expect` can catch the error. `filesOf` itself
  // succeeds, as it reads only the picture's size.
  expect(filesOf(catalog, exportsFolder)[0].make).toThrow(/flag_ske\.json: /);
});
