import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import settings from '#settings';
import { SERVICES_ROOT } from '../../services/http.ts';

/**
 * Writes a settings file for a release. It names the simulated services of the server at `address`, so that another server can
 * show the page. Returns the file's path.
 */
export function writeReleaseSettings(folder: string, address: string): string {
  const file = join(folder, 'settings.json');
  const services = new URL(SERVICES_ROOT, address).href;
  writeFileSync(file, JSON.stringify(settings).replaceAll(`"${SERVICES_ROOT}`, `"${services}`));
  return file;
}
