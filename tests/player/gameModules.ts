/** The game's modules by their paths, and with them what tests reach of a running one. */
export const gameModules = import.meta.glob<Record<string, unknown>>([
  '/src/**/*.ts',
  '/tests/player/game.ts',
  '!/src/**/*.test.ts',
  // A part of the tests.
  '!/src/engine/platform/headless/startHeadless.ts',
]);
