import { clock } from '../../../../engine/index.ts';

export interface Timers {
  setTimeout(callback: () => void, ms: number): number;
  setInterval(callback: () => void, ms: number): number;
  clearTimeout(handle: number): void;
  clearInterval(handle: number): void;
}

/** For each interval, the time-out that runs next. The key is the handle that `startInterval` returned. */
const nextTimeoutOfInterval = new Map<number, number>();

/** Starts a timer that repeats. Unlike the engine's loops, it continues while the game is in the background. */
function startInterval(callback: () => void, ms: number): number {
  const tick = () => {
    nextTimeoutOfInterval.set(handle, clock.setTimeout(tick, ms));
    callback();
  };
  const handle = clock.setTimeout(tick, ms);
  nextTimeoutOfInterval.set(handle, handle);
  return handle;
}

function stopInterval(handle: number): void {
  clock.clearTimeout(nextTimeoutOfInterval.get(handle));
  nextTimeoutOfInterval.delete(handle);
}

export const engineTimers: Timers = {
  setTimeout: (callback, ms) => clock.setTimeout(callback, ms),
  setInterval: startInterval,
  clearTimeout: handle => clock.clearTimeout(handle),
  clearInterval: stopInterval,
};
