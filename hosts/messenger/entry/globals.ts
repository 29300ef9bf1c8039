// What PixiJS and the game expect of any browser.
import { defineMissing } from '../../../src/engine/polyfills.ts';

declare const wx: unknown;

// Some hosts give these as names that every script knows, and not as members of the global object. Without a `wx` there,
// the SDK and the framework would take the host for a web page, and all players for its one test user.
defineMissing(globalThis, {
  wx,
  console,
  setTimeout,
  clearTimeout,
  setInterval,
  clearInterval,
  requestAnimationFrame,
});

const startedAt = Date.now();
defineMissing(globalThis, { performance: { now: () => Date.now() - startedAt }, cancelAnimationFrame() {} });
