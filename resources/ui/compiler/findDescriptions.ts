import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Description, isDescription } from '../language/component.ts';

const FOLDER = join(import.meta.dirname, '../components');

/** Finds all descriptions that files in components/ export, alone or in arrays. */
export async function findDescriptions(): Promise<Description[]> {
  const files = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort();
  const modules: object[] = await Promise.all(
    files.map(file => import(pathToFileURL(join(FOLDER, file)).href)),
  );
  return [...new Set(modules.flatMap(module => Object.values(module).flat().filter(isDescription)))];
}
