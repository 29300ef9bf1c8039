/** All modules of the game by path, and `game.ts`, through which tests reach a running game. */
export const gameModules = import.meta.glob<Record<string, unknown>>([
  '/src/**/*.ts',
  '/tests/player/game.ts',
  '!/src/**/*.test.ts',
  // Belongs to the tests, not to the game.
  '!/src/engine/platform/headless/startHeadless.ts',
]);
