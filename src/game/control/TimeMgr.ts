import { type Method, timers } from '../../engine/index.ts';

export enum TimeBindType {
  Loop,
  Delay,
}

/** Starts and stops timers of the engine. `timers.clearAll(owner)` also stops them. */
export class TimeMgr {
  private static _inst: TimeMgr | undefined;

  static get Inst(): TimeMgr {
    TimeMgr._inst ??= new TimeMgr();
    return TimeMgr._inst;
  }

  /**
   * Starts a timer. It replaces an earlier timer with the same method and owner. In a loop, the method gets the milliseconds
   * since its last run.
   */
  addNativeTimer(ms: number, kind: TimeBindType, method: (elapsed: number) => unknown, owner: unknown): void {
    if (kind === TimeBindType.Loop) timers.loop(ms, method, owner);
    else timers.once(ms, method as () => unknown, owner);
  }

  removeNativeTimer(method: Method, owner: unknown): void {
    timers.clear(method, owner);
  }
}
