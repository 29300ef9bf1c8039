// npm run build: the page with all its resources, in dist/.
// npm run build messenger: the folder for the messenger's developer tool, in dist-messenger/.
import { join } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import { bundle } from './bundle.ts';
import { bundleForMessenger } from './messenger/bundleForMessenger.ts';

async function build(target = 'page'): Promise<void> {
  if (target === 'page') return bundle(join(ROOT, 'dist'));
  if (target !== 'messenger') throw new Error(`There is no target "${target}": name none, or "messenger".`);
  const settings = process.env.SETTINGS ?? join(ROOT, 'settings.json');
  for (const [name, bytes] of await bundleForMessenger(join(ROOT, 'dist-messenger'), settings)) {
    console.log(`${String(Math.ceil(bytes / 1024)).padStart(6)} kB  ${name}`);
  }
}

await build(process.argv[2]).catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
