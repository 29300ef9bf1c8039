import { clock } from '../../../../engine/index.ts';

export interface Timers {
  setTimeout(callback: () => void, ms: number): number;
  setInterval(callback: () => void, ms: number): number;
  clearTimeout(handle: number): void;
  clearInterval(handle: number): void;
}

/** The pending time-out of each interval, by the handle of its first. */
const currentTimeouts = new Map<number, number>();

/** A repeating plain timer on the engine's clock. Unlike the engine's loops it runs on in the background. */
function startInterval(callback: () => void, ms: number): number {
  const tick = () => {
    currentTimeouts.set(handle, clock.setTimeout(tick, ms));
    callback();
  };
  const handle = clock.setTimeout(tick, ms);
  currentTimeouts.set(handle, handle);
  return handle;
}

function stopInterval(handle: number): void {
  clock.clearTimeout(currentTimeouts.get(handle));
  currentTimeouts.delete(handle);
}

export const engineTimers: Timers = {
  setTimeout: (callback, ms) => clock.setTimeout(callback, ms),
  setInterval: startInterval,
  clearTimeout: handle => clock.clearTimeout(handle),
  clearInterval: stopInterval,
};
