import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isSource } from '../build/families.ts';

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => 32 + i));
/** Signs that the engine adds by itself, or that arrive in texts from servers. */
const PUNCTUATION = '…，。！？：；、“”（）《》【】·×￥';
const BEYOND_ASCII = /[^\0-\x9f]/gu;

/** ASCII and every other character of the sources in these folders, each once and in a fixed order. */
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
