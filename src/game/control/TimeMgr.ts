import { type Method, timers } from '../../engine/index.ts';

export enum TimeBindType {
  Loop,
  Delay,
}

/** The game's timers. They are the engine's, so `timers.clearAll(owner)` ends them too. */
export class TimeMgr {
  private static _inst: TimeMgr | undefined;

  static get Inst(): TimeMgr {
    TimeMgr._inst ??= new TimeMgr();
    return TimeMgr._inst;
  }

  /** A pair has one timer: arming it again replaces that. A loop's method gets the ms since its last run. */
  addNativeTimer(ms: number, kind: TimeBindType, method: (elapsed: number) => unknown, owner: unknown): void {
    if (kind === TimeBindType.Loop) timers.loop(ms, method, owner);
    else timers.once(ms, method as () => unknown, owner);
  }

  removeNativeTimer(method: Method, owner: unknown): void {
    timers.clear(method, owner);
  }
}
