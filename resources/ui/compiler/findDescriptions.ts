import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Description, isDescription } from '../language/component.ts';

const FOLDER = join(import.meta.dirname, '../components');

/**
 * Finds all descriptions that files in components/ export, alone or in arrays. Sorts them by name, because the ids of the
 * components follow this order, and Node and Vitest list the exports of a file in different orders.
 */
export async function findDescriptions(): Promise<Description[]> {
  const files = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort();
  const modules: object[] = await Promise.all(
    files.map(file => import(pathToFileURL(join(FOLDER, file)).href)),
  );
  const found = new Set<Description>();
  for (const [index, module] of modules.entries()) {
    for (const description of Object.values(module).flat().filter(isDescription)) {
      description.file ??= files[index].replaceAll('\\', '/');
      found.add(description);
    }
  }
  return [...found].sort((one, other) => (one.name < other.name ? -1 : 1));
}
