import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { digest, ROOT } from './cache.ts';

/**
 * Each key is a "family", a folder in `resources/` whose code generates files. The value lists the other folders from which
 * this code reads files. Folders from which it only imports code aren't listed.
 */
const OTHER_FOLDERS_READ = {
  pictures: [],
  landscapes: [],
  figures: ['resources/skeletons/exports'],
  skeletons: [],
  sounds: [],
  tables: [],
  ui: [],
  fonts: ['src', 'hosts', 'services', 'resources/ui', 'resources/tables'],
} satisfies Record<string, string[]>;

export type Family = keyof typeof OTHER_FOLDERS_READ;
export const FAMILIES = Object.keys(OTHER_FOLDERS_READ) as Family[];

const NOT_A_SOURCE = /\.test\.ts$|\.md$|\.tmp$|src[\\/]game[\\/](view[\\/]fui[\\/]|def[\\/]musicLoops)/;
const VALUE_IMPORTS = /^(?:import|export) (?!type )[^;]*?'(\.[^']+)';/gm;

export const isSource = (file: string) => !NOT_A_SOURCE.test(file);

function filesIn(folder: string): string[] {
  return readdirSync(join(ROOT, folder), { recursive: true, withFileTypes: true })
    .filter(entry => entry.isFile())
    .map(entry => join(entry.parentPath, entry.name))
    .filter(isSource);
}

/**
 * Returns a hash of all source files of a family, a folder such as `resources/sounds`. If the hash hasn't changed, the cached
 * resources are up to date.
 */
export function digestOfSources(family: Family): string {
  const sources = new Map<string, Buffer>();
  const follow = (file: string) => {
    if (sources.has(file) || !existsSync(file)) return;
    const content = readFileSync(file);
    sources.set(file, content);
    if (!file.endsWith('.ts')) return;
    for (const [, path] of content.toString().matchAll(VALUE_IMPORTS)) follow(join(dirname(file), path));
  };
  [`resources/${family}`, ...OTHER_FOLDERS_READ[family]].flatMap(filesIn).forEach(follow);
  follow(join(ROOT, 'package-lock.json'));
  const files = [...sources.keys()].sort();
  return digest(...files.flatMap(file => [relative(ROOT, file), sources.get(file)!]));
}
