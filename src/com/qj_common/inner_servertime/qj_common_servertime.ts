import { clock } from '../../../engine/index.ts';
import { type FrameworkEvents, qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Framework } from '../qj_common.ts';

const CLOCK_CHECK_MS = 5000;
/**
 * A longer gap between two checks means that the phone slept or that its clock was changed. Must exceed a minute, because
 * browsers run the timers of a hidden page only once a minute.
 */
const MAX_CHECK_GAP_MS = 120_000;

/**
 * The game's clock. Continues from the latest time that the server has sent. Until the server has sent a time, uses the
 * device's time.
 */
export class qj_common_servertime {
  private _base?: number;
  private _deviceTimeAtBase = 0;

  constructor(private readonly _common: Framework) {}

  /** Despite its name, the latest time that the server has sent, in epoch ms. */
  get loginTime(): number | undefined {
    return this._base;
  }

  get now(): number {
    return this._base ? this._base + clock.wallTime - this._deviceTimeAtBase : clock.wallTime;
  }

  _init(): void {
    this._setTimeFromNextReply();
    this._common.event.once(qj_common_def_event.EVT_SD_VERSION_OK, this, this._watchDeviceClock);
  }

  setServertime(time: unknown): void {
    const ms = typeof time === 'string' ? Number(time) : time;
    if (typeof ms !== 'number' || !Number.isFinite(ms) || ms <= 0) return;
    this._base = ms;
    this._deviceTimeAtBase = clock.wallTime;
  }

  private _setTimeFromNextReply(): void {
    this._common.event.once(qj_common_def_event.EVT_SD_VERSION_OK, this, this._onVersion);
  }

  private _onVersion(reply: FrameworkEvents['EVT_SD_VERSION_OK']): void {
    this.setServertime(reply.server_time);
  }

  /** If the phone has slept or its clock was changed, asks the server for the time. The reply to `askForCopy` contains it. */
  private async _watchDeviceClock(): Promise<void> {
    for (let seenAt = clock.wallTime; ; seenAt = clock.wallTime) {
      await clock.wait(CLOCK_CHECK_MS);
      if (Math.abs(clock.wallTime - seenAt) <= MAX_CHECK_GAP_MS) continue;
      this._setTimeFromNextReply();
      this._common.serverdata.askForCopy();
    }
  }
}
