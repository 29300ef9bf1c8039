import { defineConfig } from 'vitest/config';
import { prepareGame } from './tests/player/prepareGame.ts';
import { findBrowser } from './tools/browser.ts';

const IN_BROWSER = 'tests/browser/**/*.test.ts';

/** Long enough to print the values in test titles in full. Vitest cuts them off after 40 characters by default. */
const chaiConfig = { truncateThreshold: 200 };

/** Long, because other programs can slow the tests down. A test that fails for another reason usually fails at once. */
const timeouts = {
  testTimeout: 600_000,
  hookTimeout: 600_000,
  expect: { poll: { timeout: 60_000 } },
};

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
    ...timeouts,
    chaiConfig,
  },
};

const browser = {
  name: 'browser',
  include: [IN_BROWSER],
  globalSetup: 'tests/browser/serve.ts',
  ...timeouts,
  chaiConfig,
};

export default defineConfig({
  test: { projects: [headless, ...(findBrowser() ? [{ test: browser }] : [])] },
});
