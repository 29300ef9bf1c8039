// npm test [-- OPTIONS AND FOLDERS FOR VITEST]
import { ROOT } from '../resources/build/cache.ts';
import { findBrowser } from './browser.ts';
import { COMPILE, MAKE_CLASSES, runSteps } from './steps.ts';

const hasBrowser = findBrowser() !== undefined;
if (!hasBrowser && process.env.CI) {
  console.error('No Chromium was found, and with CI set the tests in tests/browser must not be skipped.');
  process.exit(1);
}

const passed = await runSteps(ROOT, [
  MAKE_CLASSES,
  [...COMPILE, ['biome', 'check', '--error-on-warnings']],
  [['vitest', 'run', ...process.argv.slice(2)]],
]);
if (!hasBrowser) console.log('Skipped the tests in tests/browser: no Chromium was found.');
process.exitCode = passed ? 0 : 1;
