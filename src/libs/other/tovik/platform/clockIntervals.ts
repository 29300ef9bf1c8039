import { clock } from '../../../../engine/index.ts';

/** The pending time-out of each interval, by the handle of its first. */
const pending = new Map<number, number>();

/** A repeating plain timer on the engine's clock. Unlike the engine's loops it runs on in the background. */
export function startInterval(callback: () => void, ms: number): number {
  const tick = () => {
    pending.set(handle, clock.setTimeout(tick, ms));
    callback();
  };
  const handle = clock.setTimeout(tick, ms);
  pending.set(handle, handle);
  return handle;
}

export function stopInterval(handle: number): void {
  clock.clearTimeout(pending.get(handle));
  pending.delete(handle);
}
