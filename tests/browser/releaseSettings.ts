import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import settings from '#settings';
import { SERVICES_ROOT } from '../../services/http.ts';

/**
 * Writes a settings file with full service addresses, which a release needs. They lead to the simulated services of the server
 * at `address`. Returns the file's path.
 */
export function writeReleaseSettings(folder: string, address: string): string {
  const file = join(folder, 'settings.json');
  const services = new URL(SERVICES_ROOT, address).href;
  writeFileSync(file, JSON.stringify(settings).replaceAll(`"${SERVICES_ROOT}`, `"${services}`));
  return file;
}
