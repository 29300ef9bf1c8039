// Adds the global functions that PixiJS and the game expect of a browser.
import { defineMissing } from '../../../src/engine/polyfills.ts';

declare const wx: unknown;

// Some hosts offer these as variables, but not as members of the global object. The SDK and the framework look for `wx` there.
// Without it, they would take the host for a web page, and log in all players as the same test user.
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
