import { callSafely } from '../events/callback.ts';
import { platform } from '../platform/current.ts';

/**
 * The longest frame time that animations see. If the game was frozen, they continue where they were instead of jumping ahead.
 */
const MAX_FRAME_MS = 250;
/** Allows for rounding errors: sixty frames of 1000/60 ms must count as one second. */
const ROUNDING_TOLERANCE_MS = 1e-6;

/** Returns 0 for a negative duration or NaN. A time-out of NaN ms would never end. */
export function validDuration(ms: number): number {
  return Math.max(ms || 0, 0);
}

interface Timeout {
  due: number;
  callback: () => void;
}

/** The engine's clock. In the game, each frame moves it forward. In tests, the test does. */
class Clock {
  /** Engine time: milliseconds since the start. */
  now = 0;
  /** How many frames have begun since the start. */
  frame = 0;
  /** The duration of the last frame in milliseconds, but at most `MAX_FRAME_MS`. */
  delta = 0;
  /** How long the game has been frozen in total: the sum of all frame times beyond `MAX_FRAME_MS`. */
  stalledMs = 0;

  private readonly timeouts = new Map<number, Timeout>();
  private lastHandle = 0;

  /** The device's time in epoch milliseconds. */
  get wallTime(): number {
    return platform().wallTime();
  }

  /** Milliseconds with fractions, for measuring durations. Unlike `now`, it changes within a frame. */
  get preciseTime(): number {
    return platform().preciseTime();
  }

  hasReached(time: number): boolean {
    return this.now + ROUNDING_TOLERANCE_MS >= time;
  }

  /** Like the browser's `setTimeout`, but in engine time. Also runs in the background. The returned handle is never 0. */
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

  /**
   * Runs a callback at the beginning of the next frame. Use it for replies and other events from outside, so that they never
   * interrupt the game's code.
   */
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
