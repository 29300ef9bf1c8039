import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isSource } from '../build/families.ts';

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => 32 + i));
/** Characters that the engine adds to texts, or that appear in texts from servers. */
const PUNCTUATION = '…，。！？：；、“”（）《》【】·×￥';
const BEYOND_ASCII = /[^\0-\x9f]/gu;

/** Returns ASCII, `PUNCTUATION` and every other character in the sources of these folders, each once and sorted. */
export function charactersIn(root: string, folders: string[]): string {
  const found = new Set(ASCII + PUNCTUATION);
  const entries = folders
    .map(folder => join(root, folder))
    .filter(existsSync)
    .flatMap(folder => readdirSync(folder, { recursive: true, withFileTypes: true }));
  for (const entry of entries) {
    const file = join(entry.parentPath, entry.name);
    if (!entry.isFile() || !isSource(file)) continue;
    for (const character of readFileSync(file, 'utf8').match(BEYOND_ASCII) ?? []) found.add(character);
  }
  return [...found].sort().join('');
}
