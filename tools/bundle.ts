import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { digest } from '../resources/build/cache.ts';
import { copyInto, makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';
import { notices } from './notices.ts';
import { plainMembers } from './plainMembers.ts';
import { OLDEST_WEB_VIEWS, viteConfig } from './viteConfig.ts';

/** Every resource, made. */
export async function allResources(): Promise<Entry[]> {
  const workshop = await Workshop.open();
  const entries = [...workshop.entries.values()];
  await makeAll(workshop, entries).finally(() => workshop.close());
  return entries;
}

/**
 * Puts the resources beside a built page, in a folder named after their content, and lets the page ask there. So no address
 * ever changes what it holds: neither a cache nor a page that is still open mixes two releases.
 */
export function furnish(outDir: string, entries: Entry[]): void {
  const contents = entries.map(({ path, file }) => path + digest(readFileSync(file)));
  const folder = `assets/${digest(...contents.sort())}/`;
  copyInto(join(outDir, folder), entries);
  const page = join(outDir, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace(/(?<=href=")[^"]*(?=res\/)/, folder));
}

/** Writes the page, its script and every resource into a folder; for the bench, with `window.player`. */
export async function bundle(outDir: string, { withPlayer = false } = {}): Promise<void> {
  const entries = await allResources();
  await build({
    ...viteConfig,
    base: './',
    plugins: [plainMembers(), notices(outDir)],
    define: { 'import.meta.env.DEV': withPlayer },
    logLevel: 'warn',
    build: {
      outDir,
      target: OLDEST_WEB_VIEWS,
      emptyOutDir: true,
      chunkSizeWarningLimit: 2000,
      // One script: a mini-game host cannot load a second. So nothing has to be able to load one ahead.
      modulePreload: false,
      rolldownOptions: { output: { codeSplitting: false } },
    },
  });
  furnish(outDir, entries);
}
