import type { Resource } from '../build/resource.ts';

async function make() {
  // Loaded late, so that listing the resources doesn't pay for the schemas.
  const [{ archiveOf }, { TABLES }] = await Promise.all([import('./archive.ts'), import('./tables.ts')]);
  return archiveOf(TABLES);
}

export function resources(): Resource[] {
  return [{ path: 'res/config/config.zip', make }];
}
