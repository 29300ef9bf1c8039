import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { digest } from '../resources/build/cache.ts';
import { copyInto, makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';
import { findSimulatedServices } from './addresses.ts';
import { writeLicenseNotices } from './licenseNotices.ts';
import { replacePrivateMembers } from './plainMembers.ts';
import { retryFailedImports } from './retryFailedImports.ts';
import { OLDEST_WEB_VIEWS, SETTINGS_FILE, viteConfig } from './viteConfig.ts';

/** Generates all pictures, sounds and other resources that have changed, and returns the list of all. */
export async function makeAllResources(): Promise<Entry[]> {
  const workshop = await Workshop.open();
  const entries = [...workshop.entries.values()];
  await makeAll(workshop, entries).finally(() => workshop.close());
  return entries;
}

/**
 * Copies the resources into a subfolder of the built page, and makes the page load them from there. The subfolder's name
 * depends on their content, so that neither a cache nor an open page mixes the files of two releases.
 */
export function addResourcesToPage(outDir: string, entries: Entry[]): void {
  const contents = entries.map(({ path, file }) => path + digest(readFileSync(file)));
  const folder = `assets/${digest(...contents.sort())}/`;
  copyInto(join(outDir, folder), entries);
  const page = join(outDir, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace(/(?<=href=")[^"]*(?=res\/)/, folder));
}

/**
 * Builds the page with its scripts and all resources into a folder. `withPlayer` adds `window.player` for scripts that play the
 * game.
 */
export async function bundle(
  outDir: string,
  { withPlayer = false, settingsFile = SETTINGS_FILE } = {},
): Promise<void> {
  const entries = await makeAllResources();
  const { areAll: onlySimulatedServices } = findSimulatedServices(
    JSON.parse(readFileSync(settingsFile, 'utf8')),
  );
  await build({
    ...viteConfig,
    base: './',
    resolve: { alias: { '#settings': settingsFile } },
    plugins: [replacePrivateMembers(), writeLicenseNotices(outDir), retryFailedImports()],
    define: {
      'import.meta.env.DEV': withPlayer,
      // Include the simulated app and its simulated ads only if the services are simulated, too. Otherwise, players would get
      // real money for ads that aren't real.
      'import.meta.env.ONLY_SIMULATED_SERVICES': onlySimulatedServices,
    },
    logLevel: 'warn',
    build: {
      outDir,
      target: OLDEST_WEB_VIEWS,
      emptyOutDir: true,
      chunkSizeWarningLimit: 2000,
      modulePreload: false,
      // Put all styles into one file, which the page itself links. The script in `index.html` can then notice if it fails to
      // load.
      cssCodeSplit: false,
    },
  });
  addResourcesToPage(outDir, entries);
}
