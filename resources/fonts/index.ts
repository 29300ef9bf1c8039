import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import subsetFont from 'subset-font';
import { cached, ROOT } from '../build/cache.ts';
import type { Resource } from '../build/resource.ts';
import { charactersIn } from './characters.ts';
import { FACES } from './faces.ts';
import { withOvalZero } from './ovalZero.ts';

/** Everything that words on the screen can come from. */
const FOLDERS_WITH_TEXTS = ['src', 'hosts', 'services', 'resources/ui', 'resources/tables'];
/** Without the glyphs for vertical and regional writing, which are a tenth of the weight; with the licence and its address. */
const SUBSET_OPTIONS = { noLayoutClosure: true, preserveNameIds: [13, 14] };

/** A face with only the characters that the game uses. "sfnt" is a plain TTF file. */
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
