import { defineConfig } from 'vitest/config';
import { findBrowser } from './tools/browser.ts';

const IN_BROWSER = 'tests/browser/**/*.test.ts';

const headless = {
  name: 'headless',
  include: ['{src,resources,hosts,services,tests,tools}/**/*.test.ts'],
  exclude: [IN_BROWSER],
  globalSetup: 'tests/prepareResources.ts',
  setupFiles: 'tests/seedRandom.ts',
  // Where the players live.
  env: { TZ: 'Asia/Shanghai' },
  testTimeout: 180_000,
};

const browser = {
  name: 'browser',
  include: [IN_BROWSER],
  globalSetup: 'tests/browser/serve.ts',
  // Drawing in software takes all the cores that there are.
  fileParallelism: false,
  sequence: { groupOrder: 1 },
  testTimeout: 180_000,
  hookTimeout: 180_000,
};

export default defineConfig({
  test: { projects: [{ test: headless }, ...(findBrowser() ? [{ test: browser }] : [])] },
});
