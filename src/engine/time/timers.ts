import { callSafely, type Method } from '../events/callback.ts';
import { clock, validDuration } from './clock.ts';

interface Timer {
  kind: 'once' | 'loop' | 'frames';
  method: Method;
  owner: unknown;
  args: unknown[];
  /** Milliseconds, or frames for a frame loop; `due` counts in the same unit. */
  interval: number;
  due: number;
  /** When the timer last ran, in engine time. For a frame loop: the milliseconds since its last run. */
  mark: number;
}

/**
 * Timers that run only while frames are drawn, not in the background. A new timer replaces the one with the same method and
 * owner.
 */
class Timers {
  private readonly armed = new Set<Timer>();
  private readonly byOwner = new Map<unknown, Map<Method, Timer>>();

  once<Args extends unknown[]>(
    ms: number,
    method: NoInfer<(...args: Args) => unknown>,
    owner: unknown,
    ...args: Args
  ): void {
    this.armByTime('once', ms, method, owner, args);
  }

  /** Calls a method repeatedly, but at most once in a frame. The last argument is the time since the last call, in ms. */
  loop<Args extends unknown[]>(
    ms: number,
    method: NoInfer<(...args: [...Args, elapsed: number]) => unknown>,
    owner: unknown,
    ...args: Args
  ): void {
    this.armByTime('loop', ms, method, owner, args);
  }

  /** Calls a method in every n-th frame, with the time that these frames took, in ms. */
  frameLoop(frames: number, method: (elapsed: number) => unknown, owner: unknown): void {
    this.arm({
      kind: 'frames',
      method,
      owner,
      args: [],
      interval: frames,
      due: clock.frame + frames,
      mark: 0,
    });
  }

  has(method: Method, owner: unknown): boolean {
    return this.byOwner.get(owner)?.has(method) ?? false;
  }

  clear(method: Method, owner: unknown): void {
    const owned = this.byOwner.get(owner);
    const timer = owned?.get(method);
    if (!owned || !timer) return;
    this.armed.delete(timer);
    owned.delete(method);
    if (!owned.size) this.byOwner.delete(owner);
  }

  clearAll(owner: unknown): void {
    for (const timer of this.byOwner.get(owner)?.values() ?? []) this.armed.delete(timer);
    this.byOwner.delete(owner);
  }

  /** Runs all timers that are due. Timers that are started by a callback wait for the next frame. */
  update(): void {
    const byTime: Timer[] = [];
    const byFrame: Timer[] = [];
    for (const timer of this.armed) {
      if (timer.kind === 'frames') {
        timer.mark += clock.delta;
        if (clock.frame >= timer.due) byFrame.push(timer);
      } else if (clock.hasReached(timer.due)) byTime.push(timer);
    }
    byTime.sort((a, b) => a.due - b.due);
    for (const timer of byTime) if (this.armed.has(timer)) this.runDueTimer(timer);
    for (const timer of byFrame) if (this.armed.has(timer)) this.runDueFrameLoop(timer);
  }

  private armByTime(
    kind: 'once' | 'loop',
    ms: number,
    method: Method,
    owner: unknown,
    args: unknown[],
  ): void {
    const interval = validDuration(ms);
    this.arm({ kind, method, owner, args, interval, due: clock.now + interval, mark: clock.now });
  }

  private arm(timer: Timer): void {
    this.clear(timer.method, timer.owner);
    const owned = this.byOwner.get(timer.owner) ?? new Map<Method, Timer>();
    this.byOwner.set(timer.owner, owned.set(timer.method, timer));
    this.armed.add(timer);
  }

  private runDueTimer(timer: Timer): void {
    if (timer.kind === 'once') {
      this.clear(timer.method, timer.owner);
      callSafely(timer.method, timer.owner, timer.args);
      return;
    }
    const elapsed = clock.now - timer.mark;
    timer.mark = clock.now;
    // Count from the time when the timer was due, not from now. This keeps the average interval exact. If the timer is late by
    // more than one interval, skip the missed calls.
    timer.due += timer.interval;
    if (timer.due < clock.now) timer.due = clock.now + timer.interval;
    callSafely(timer.method, timer.owner, [...timer.args, elapsed]);
  }

  private runDueFrameLoop(timer: Timer): void {
    const elapsed = timer.mark;
    timer.mark = 0;
    timer.due = clock.frame + timer.interval;
    callSafely(timer.method, timer.owner, [elapsed]);
  }
}

export const timers = new Timers();
