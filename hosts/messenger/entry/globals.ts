// Adds the global functions that PixiJS and the game expect of a browser.
import { defineMissing } from '../../../src/engine/polyfills.ts';

declare const wx: unknown;

// On some hosts, these are variables but not members of the global object, where the SDK and the framework look for `wx`.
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
