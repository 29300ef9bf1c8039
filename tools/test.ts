// npm test [-- WHAT VITEST TAKES]
import { ROOT } from '../resources/build/cache.ts';
import { findBrowser } from './browser.ts';
import { COMPILE, MAKE_CLASSES, runSteps } from './steps.ts';

const passed = await runSteps(ROOT, [
  MAKE_CLASSES,
  [...COMPILE, ['biome', 'check', '--error-on-warnings']],
  [['vitest', 'run', ...process.argv.slice(2)]],
]);
if (!findBrowser()) console.log('Skipped the tests in tests/browser: no Chromium was found.');
process.exitCode = passed ? 0 : 1;
