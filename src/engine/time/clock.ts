import { callSafely } from '../events/callback.ts';
import { platform } from '../platform/current.ts';

/** After a stall, movements go on from where they were instead of leaping. */
const MAX_FRAME_MS = 250;
/** Sixty frames of 1000/60 ms must count as a second. */
const ROUNDING_TOLERANCE_MS = 1e-6;

/** A length of time as callers compute it: below 0, or no number at all, it counts as 0. */
export function validDuration(ms: number): number {
  return Math.max(ms || 0, 0);
}

interface Timeout {
  due: number;
  callback: () => void;
}

/** The one source of time. The platform moves it: by the frame loop in a page, by hand in tests. */
class Clock {
  /** Engine time: milliseconds since the start. */
  now = 0;
  /** The number of the current frame. */
  frame = 0;
  /** The length of the last frame in milliseconds. */
  delta = 0;
  /** All the time that frames have lasted beyond the longest that counts. */
  stalledMs = 0;

  private readonly timeouts = new Map<number, Timeout>();
  private lastHandle = 0;

  /** The device's time in epoch milliseconds. */
  get wallTime(): number {
    return platform().wallTime();
  }

  /** Milliseconds with fractions that run on inside a frame, for measuring. */
  get preciseTime(): number {
    return platform().preciseTime();
  }

  hasReached(time: number): boolean {
    return this.now + ROUNDING_TOLERANCE_MS >= time;
  }

  /** A plain timer: it has no owner, replaces no other and also runs in the background. The handle is never 0. */
  setTimeout(callback: () => void, ms = 0): number {
    this.timeouts.set(++this.lastHandle, { due: this.now + validDuration(ms), callback });
    return this.lastHandle;
  }

  clearTimeout(handle: number | null | undefined): void {
    if (handle) this.timeouts.delete(handle);
  }

  wait(ms: number): Promise<void> {
    return new Promise(resolve => this.setTimeout(resolve, ms));
  }

  /** Lets something from outside enter the game between frames' work, in the order of arrival. */
  post(callback: () => void): void {
    this.setTimeout(callback);
  }

  beginFrame(ms: number): void {
    this.frame++;
    this.delta = Math.min(ms, MAX_FRAME_MS);
    this.stalledMs += ms - this.delta;
    this.pass(ms);
  }

  pass(ms: number): void {
    this.now += ms;
    if (!this.timeouts.size) return;
    const due = [...this.timeouts].filter(([, timeout]) => this.hasReached(timeout.due));
    due.sort(([, a], [, b]) => a.due - b.due);
    for (const [handle, { callback }] of due) {
      if (this.timeouts.delete(handle)) callSafely(callback);
    }
  }
}

export const clock = new Clock();
