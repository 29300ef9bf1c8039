// npm run build: writes the page and all its resources to dist/.
// npm run build messenger: writes the mini-game for the messenger's developer tool to dist-messenger/.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import { findBlockedAddresses, findSimulatedServices, findUnfinishedAddresses } from './addresses.ts';
import { bundle } from './bundle.ts';
import { bundleForMessenger } from './messenger/bundleForMessenger.ts';
import { COMPILE_GAME, MAKE_CLASSES, runSteps } from './steps.ts';
import { SETTINGS_FILE } from './viteConfig.ts';

async function build(target = 'page'): Promise<void> {
  if (!['page', 'messenger'].includes(target))
    throw new Error(`There is no target "${target}": name none, or "messenger".`);
  if (!(await runSteps(ROOT, [MAKE_CLASSES, [COMPILE_GAME]]))) throw new Error('The game does not compile.');
  if (target === 'page') await bundle(join(ROOT, 'dist'));
  else {
    for (const [name, bytes] of await bundleForMessenger(join(ROOT, 'dist-messenger'), SETTINGS_FILE)) {
      console.log(`${String(Math.ceil(bytes / 1024)).padStart(6)} kB  ${name}`);
    }
  }
  const settings = JSON.parse(readFileSync(SETTINGS_FILE, 'utf8'));
  warnOfWrongAddresses(settings);
  warnOfSimulatedServices(settings);
}

/** Warns of addresses that would make the game wait for its services forever. */
function warnOfWrongAddresses(settings: object): void {
  const blocked = findBlockedAddresses(settings);
  if (blocked.length)
    console.log(
      `If the page is served with https, these addresses must also begin with "https:": ${blocked.join(', ')}.`,
    );
  const unfinished = findUnfinishedAddresses(settings);
  if (unfinished.length) console.log(`These addresses must end with "/": ${unfinished.join(', ')}.`);
}

/** Warns if the page uses simulated services, which only this repository's own server has. */
function warnOfSimulatedServices(settings: object): void {
  const { names, areAll } = findSimulatedServices(settings);
  if (!names.length) return;
  const which = areAll ? '' : ` in ${names.join(', ')}`;
  console.log(
    `This page can't be released: its settings name the simulated services${which}. Build it with SETTINGS=file.json, a copy of settings.json with the addresses of your services.`,
  );
}

await build(process.argv[2]).catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
