import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { digest } from '../resources/build/cache.ts';
import { copyInto, makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';
import { findStandIns } from './addresses.ts';
import { writeLicenseNotices } from './licenseNotices.ts';
import { replacePrivateMembers } from './plainMembers.ts';
import { retryFailedImports } from './retryFailedImports.ts';
import { OLDEST_WEB_VIEWS, SETTINGS_FILE, viteConfig } from './viteConfig.ts';

/** Every resource, made. */
export async function makeAllResources(): Promise<Entry[]> {
  const workshop = await Workshop.open();
  const entries = [...workshop.entries.values()];
  await makeAll(workshop, entries).finally(() => workshop.close());
  return entries;
}

/**
 * Puts the resources beside a built page, in a folder named after their content, and lets the page ask there. So no address
 * ever changes what it holds: neither a cache nor a page that is still open mixes two releases.
 */
export function addResourcesToPage(outDir: string, entries: Entry[]): void {
  const contents = entries.map(({ path, file }) => path + digest(readFileSync(file)));
  const folder = `assets/${digest(...contents.sort())}/`;
  copyInto(join(outDir, folder), entries);
  const page = join(outDir, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace(/(?<=href=")[^"]*(?=res\/)/, folder));
}

/** Writes the page, its scripts and every resource into a folder; for the bench, with `window.player`. */
export async function bundle(
  outDir: string,
  { withPlayer = false, settingsFile = SETTINGS_FILE } = {},
): Promise<void> {
  const entries = await makeAllResources();
  const { areAll: usesStandIns } = findStandIns(JSON.parse(readFileSync(settingsFile, 'utf8')));
  await build({
    ...viteConfig,
    base: './',
    resolve: { alias: { '#settings': settingsFile } },
    plugins: [replacePrivateMembers(), writeLicenseNotices(outDir), retryFailedImports()],
    define: {
      'import.meta.env.DEV': withPlayer,
      // A release gets no simulated host. With one, every visitor could be paid for ads that were never shown.
      'import.meta.env.USES_STAND_INS': usesStandIns,
    },
    logLevel: 'warn',
    build: {
      outDir,
      target: OLDEST_WEB_VIEWS,
      emptyOutDir: true,
      chunkSizeWarningLimit: 2000,
      modulePreload: false,
      // The page links its styles itself, and so notices when they are lost.
      cssCodeSplit: false,
    },
  });
  addResourcesToPage(outDir, entries);
}
