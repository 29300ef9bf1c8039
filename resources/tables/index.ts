import type { Resource } from '../build/resource.ts';

async function make() {
  // Import these only here. They load slowly, and listing the resources doesn't need them.
  const [{ archiveOf }, { TABLES }] = await Promise.all([import('./archive.ts'), import('./tables.ts')]);
  return archiveOf(TABLES);
}

export function resources(): Resource[] {
  return [{ path: 'res/config/config.zip', make }];
}
