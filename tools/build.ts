// npm run build: the page with all its resources, in dist/.
// npm run build messenger: the folder for the messenger's developer tool, in dist-messenger/.
import { join } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import { bundle } from './bundle.ts';
import { bundleForMessenger } from './messenger/bundleForMessenger.ts';
import { COMPILE_GAME, MAKE_CLASSES, runSteps } from './steps.ts';

async function build(target = 'page'): Promise<void> {
  if (!['page', 'messenger'].includes(target))
    throw new Error(`There is no target "${target}": name none, or "messenger".`);
  if (!(await runSteps(ROOT, [MAKE_CLASSES, [COMPILE_GAME]]))) throw new Error('The game does not compile.');
  if (target === 'page') return bundle(join(ROOT, 'dist'));
  const settings = process.env.SETTINGS ?? join(ROOT, 'settings.json');
  for (const [name, bytes] of await bundleForMessenger(join(ROOT, 'dist-messenger'), settings)) {
    console.log(`${String(Math.ceil(bytes / 1024)).padStart(6)} kB  ${name}`);
  }
}

await build(process.argv[2]).catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
