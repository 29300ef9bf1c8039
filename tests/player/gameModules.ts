/** All modules of the game by path, and `game.ts`, through which tests reach a running game. */
export const gameModules = import.meta.glob<Record<string, unknown>>([
  '/src/**/*.ts',
  '/tests/player/game.ts',
  '!/src/**/*.test.ts',
  // Leave out this file. It only starts the engine in tests, and is no part of the game.
  '!/src/engine/platform/headless/startHeadless.ts',
]);
