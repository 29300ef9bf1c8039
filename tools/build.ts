// npm run build: writes the page and all its resources to dist/.
// npm run build messenger: writes the mini-game for the messenger's developer tool to dist-messenger/.
import { readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import {
  findAddressesWithSpace,
  findBlockedAddresses,
  findMissingAddresses,
  findSimulatedServices,
  findUnfinishedAddresses,
} from './addresses.ts';
import { bundle } from './bundle.ts';
import { bundleForMessenger } from './messenger/bundleForMessenger.ts';
import { COMPILE, MAKE_CLASSES, runSteps } from './steps.ts';
import { SETTINGS_FILE } from './viteConfig.ts';

async function build(target = 'page'): Promise<void> {
  if (!['page', 'messenger'].includes(target))
    throw new Error(`There is no target "${target}": name none, or "messenger".`);
  if (!(await runSteps(ROOT, [MAKE_CLASSES, COMPILE]))) throw new Error('The game does not compile.');
  if (target === 'page') await bundle(join(ROOT, 'dist'));
  else {
    for (const [name, bytes] of await bundleForMessenger(join(ROOT, 'dist-messenger'), SETTINGS_FILE)) {
      console.log(`${String(Math.ceil(bytes / 1024)).padStart(6)} kB  ${name}`);
    }
  }
  const settings = JSON.parse(readFileSync(SETTINGS_FILE, 'utf8'));
  warnOfWrongAddresses(settings, target === 'messenger');
  warnOfSimulatedServices(settings);
}

/** Warns of addresses with which the game can't reach its services. Players might then never get past the loading screen. */
function warnOfWrongAddresses(settings: object, isForMessenger: boolean): void {
  const mistakes = Object.entries({
    'The game needs these addresses, but they are empty or missing': findMissingAddresses(
      settings,
      isForMessenger,
    ),
    'These addresses must not contain a space': findAddressesWithSpace(settings),
    'If the page is served with https, these addresses must also begin with "https:"':
      findBlockedAddresses(settings),
    'These addresses must end with "/"': findUnfinishedAddresses(settings),
  }).filter(([, names]) => names.length);
  for (const [mistake, names] of mistakes) console.log(`${mistake}: ${names.join(', ')}.`);
  if (mistakes.length)
    console.log(
      `Correct them in ${relative('', SETTINGS_FILE)}, and build the game again before you release it.`,
    );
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
