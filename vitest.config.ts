import { defineConfig } from 'vitest/config';
import { prepareGame } from './tests/player/prepareGame.ts';
import { findBrowser } from './tools/browser.ts';

const IN_BROWSER = 'tests/browser/**/*.test.ts';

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
  },
};

const browser = {
  name: 'browser',
  include: [IN_BROWSER],
  globalSetup: 'tests/browser/serve.ts',
  testTimeout: 180_000,
  hookTimeout: 180_000,
};

export default defineConfig({
  test: { projects: [headless, ...(findBrowser() ? [{ test: browser }] : [])] },
});
