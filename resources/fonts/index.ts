import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import subsetFont from 'subset-font';
import { cached, ROOT } from '../build/cache.ts';
import type { Resource } from '../build/resource.ts';
import { charactersIn } from './characters.ts';
import { FACES } from './faces.ts';
import { withOvalZero } from './ovalZero.ts';

/** The folders whose sources contain the game's texts. */
const FOLDERS_WITH_TEXTS = ['src', 'hosts', 'services', 'resources/ui', 'resources/tables'];
/**
 * Leaves out the glyphs for vertical and regional writing, which make up a tenth of the file. Keeps the font's name entries 13
 * and 14: the licence and its URL.
 */
const SUBSET_OPTIONS = { noLayoutClosure: true, preserveNameIds: [13, 14] };

/** Returns the font with only the characters that the game uses. The format 'sfnt' is a plain TTF file. */
export function cutFont(file: string, targetFormat: 'woff2' | 'sfnt'): Promise<Buffer> {
  const options = { ...SUBSET_OPTIONS, targetFormat };
  const characters = charactersIn(ROOT, FOLDERS_WITH_TEXTS);
  const redraw = file === FACES.GameDisplay.file ? withOvalZero : undefined;
  return cached(`font ${file} ${redraw?.name} ${JSON.stringify(options)} ${characters}`, async () => {
    const whole = await readFile(createRequire(import.meta.url).resolve(file));
    return subsetFont(redraw?.(whole) ?? whole, characters, options);
  });
}

export const resources = (): Resource[] =>
  Object.entries(FACES).map(([name, { file }]) => ({
    path: `res/fonts/${name}.woff2`,
    make: () => cutFont(file, 'woff2'),
  }));
