import { defineConfig } from 'vitest/config';
import { prepareGame } from './tests/player/prepareGame.ts';
import { findBrowser } from './tools/browser.ts';

const IN_BROWSER = 'tests/browser/**/*.test.ts';

/** Long enough to print the values in test titles in full. Vitest cuts them off after 40 characters by default. */
const chaiConfig = { truncateThreshold: 200 };

const headless = {
  plugins: [prepareGame()],
  test: {
    name: 'headless',
    include: ['{src,resources,hosts,services,tests,tools}/**/*.test.ts'],
    exclude: [IN_BROWSER],
    globalSetup: 'tests/prepareResources.ts',
    setupFiles: ['tests/seedRandom.ts', 'tests/player/trueLines.ts'],
    // The time zone of the game's players.
    env: { TZ: 'Asia/Shanghai' },
    testTimeout: 180_000,
    chaiConfig,
  },
};

const browser = {
  name: 'browser',
  include: [IN_BROWSER],
  globalSetup: 'tests/browser/serve.ts',
  testTimeout: 180_000,
  hookTimeout: 180_000,
  chaiConfig,
};

export default defineConfig({
  test: { projects: [headless, ...(findBrowser() ? [{ test: browser }] : [])] },
});
