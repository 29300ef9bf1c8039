import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import subsetFont from 'subset-font';
import { cached, ROOT } from '../build/cache.ts';
import type { Resource } from '../build/resource.ts';
import { charactersIn } from './characters.ts';
import { FACES } from './faces.ts';

/** Everything that words on the screen can come from. */
const WORDED = ['src', 'hosts', 'services', 'resources/ui', 'resources/tables'];
/** Without the glyphs for vertical and regional writing, which are a tenth of the weight. */
const OPTIONS = { targetFormat: 'woff2', noLayoutClosure: true } as const;

function cut(file: string): Promise<Buffer> {
  const characters = charactersIn(ROOT, WORDED);
  return cached(`font ${file} ${JSON.stringify(OPTIONS)} ${characters}`, async () => {
    const whole = await readFile(createRequire(import.meta.url).resolve(file));
    return subsetFont(whole, characters, OPTIONS);
  });
}

export const resources = (): Resource[] =>
  Object.entries(FACES).map(([name, { file }]) => ({
    path: `res/fonts/${name}.woff2`,
    make: () => cut(file),
  }));
