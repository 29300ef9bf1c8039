import { beforeEach } from 'vitest';

/**
 * Replaces the random numbers of `Math.random` by a fixed sequence. Another `seed` gives another sequence. This function must
 * not use anything outside itself, because tests also send it to pages in a browser.
 */
export function seedRandom(seed: number): void {
  let state = seed;
  Math.random = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

// Give each test the same random numbers, so that a failing test fails again in the next run. SEED selects others.
beforeEach(() => seedRandom(Number(process.env.SEED ?? 1)));
