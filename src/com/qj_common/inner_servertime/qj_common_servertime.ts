import { clock } from '../../../engine/index.ts';
import { type FrameworkEvents, qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Framework } from '../qj_common.ts';

const CLOCK_CHECK_MS = 5000;
/**
 * After a longer gap between two looks the phone has slept, or its clock was set. Some hosts make the engine's time of the
 * same clock, so comparing the two would tell nothing. A hidden page looks once a minute.
 */
const MAX_CHECK_GAP_MS = 120_000;

/** The game's clock: the server's time, moved on by the device's. Until that is known, the device's own. */
export class qj_common_servertime {
  private _base?: number;
  private _deviceTimeAtBase = 0;

  constructor(private readonly _common: Framework) {}

  /** The time that the server gave last. */
  get loginTime(): number | undefined {
    return this._base;
  }

  get now(): number {
    return this._base ? this._base + clock.wallTime - this._deviceTimeAtBase : clock.wallTime;
  }

  _init(): void {
    this._useNextServerTime();
    this._common.event.once(qj_common_def_event.EVT_SD_VERSION_OK, this, this._watchDeviceClock);
  }

  /** Takes epoch ms as a number or a text. */
  setServertime(time: unknown): void {
    const ms = typeof time === 'string' ? Number(time) : time;
    if (typeof ms !== 'number' || !Number.isFinite(ms) || ms <= 0) return;
    this._base = ms;
    this._deviceTimeAtBase = clock.wallTime;
  }

  private _useNextServerTime(): void {
    this._common.event.once(qj_common_def_event.EVT_SD_VERSION_OK, this, this._onVersion);
  }

  private _onVersion(reply: FrameworkEvents['EVT_SD_VERSION_OK']): void {
    this.setServertime(reply.server_time);
  }

  /** Its clock may be set while the game runs, and nothing but the server tells that from a long sleep. */
  private async _watchDeviceClock(): Promise<void> {
    for (let seenAt = clock.wallTime; ; seenAt = clock.wallTime) {
      await clock.wait(CLOCK_CHECK_MS);
      if (Math.abs(clock.wallTime - seenAt) <= MAX_CHECK_GAP_MS) continue;
      this._useNextServerTime();
      this._common.serverdata.look();
    }
  }
}
