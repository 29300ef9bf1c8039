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
 * Copies the resources into the built page, and lists in the page where each folder of `res/` is. The new address of such a
 * folder depends on the content of all its files. So neither a cache nor an open page mixes the files of two releases, and
 * players load only those folders again that have changed.
 */
export function addResourcesToPage(outDir: string, entries: Entry[]): void {
  const folders: Record<string, string> = {};
  for (const folder of new Set(entries.map(({ path }) => /^res\/\w+\//.exec(path)![0]))) {
    const files = entries.filter(({ path }) => path.startsWith(folder));
    const contents = files.map(({ path, file }) => path + digest(readFileSync(file)));
    const parent = `assets/${digest(...contents.sort())}/`;
    copyInto(join(outDir, parent), files);
    folders[folder] = parent + folder;
  }
  const page = join(outDir, 'index.html');
  const html = readFileSync(page, 'utf8')
    .replace(/(?<=id="folders">)[^<]*/, JSON.stringify(folders))
    .replace(/(?<=href=")[^"]*(res\/\w+\/)/, (_, folder) => folders[folder]);
  writeFileSync(page, html);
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
