import { build } from 'vite';
import { copyInto, makeAll } from '../resources/build/deliver.ts';
import { type Entry, Workshop } from '../resources/build/Workshop.ts';
import { plainMembers } from './plainMembers.ts';
import { OLDEST_WEB_VIEWS, viteConfig } from './viteConfig.ts';

/** Every resource, made. */
export async function allResources(): Promise<Entry[]> {
  const workshop = await Workshop.open();
  const entries = [...workshop.entries.values()];
  await makeAll(workshop, entries).finally(() => workshop.close());
  return entries;
}

/** Writes the page, its script and every resource into a folder; for the bench, with `window.player`. */
export async function bundle(outDir: string, { withPlayer = false } = {}): Promise<void> {
  const entries = await allResources();
  await build({
    ...viteConfig,
    base: './',
    plugins: [plainMembers()],
    define: { 'import.meta.env.DEV': withPlayer },
    logLevel: 'warn',
    build: {
      outDir,
      target: OLDEST_WEB_VIEWS,
      emptyOutDir: true,
      chunkSizeWarningLimit: 2000,
      // One script: a mini-game host cannot load a second.
      rolldownOptions: { output: { codeSplitting: false } },
    },
  });
  copyInto(outDir, entries);
}
