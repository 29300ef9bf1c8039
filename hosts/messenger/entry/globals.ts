// Adds the global functions that PixiJS and the game expect of a browser.
import { defineMissing } from '../../../src/engine/polyfills.ts';

declare const wx: unknown;

// Some hosts don't offer these variables as members of `globalThis`, where code such as our SDK looks for them.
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
