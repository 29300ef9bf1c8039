import { clock } from '../../../engine/index.ts';
import { type FrameworkEvents, qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Framework } from '../qj_common.ts';

/** The game's clock: the server's time, moved on by the device's. Until that is known, the device's own. */
export class qj_common_servertime {
  private base?: number;
  private deviceTimeAtFirstSetting = 0;

  constructor(private readonly common: Framework) {}

  /** The time that the server gave last. */
  get loginTime(): number | undefined {
    return this.base;
  }

  get now(): number {
    return this.base ? this.base + clock.wallTime - this.deviceTimeAtFirstSetting : clock.wallTime;
  }

  _init(): void {
    this.common.event.once(qj_common_def_event.EVT_SD_VERSION_OK, this, this.onVersion);
  }

  /** Takes epoch ms as a number or a text. A second call replaces the base and keeps the time elapsed. */
  setServertime(time: unknown): void {
    const ms = typeof time === 'string' ? Number(time) : time;
    if (typeof ms !== 'number' || !Number.isFinite(ms) || ms <= 0) return;
    if (!this.base) this.deviceTimeAtFirstSetting = clock.wallTime;
    this.base = ms;
  }

  private onVersion(reply: FrameworkEvents['EVT_SD_VERSION_OK']): void {
    this.setServertime(reply.server_time);
  }
}
