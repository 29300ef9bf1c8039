import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import type { Framework } from '../qj_common.ts';

/** Keeps the time of the player's last real share, by which the share points tell inactive players. */
export class qj_rule_shareorvideo_wx {
  private _lastTrueShareTm = 0;

  constructor(private readonly common: Framework) {}

  /** In seconds, as the account keeps it; 0 while none is known. */
  get lastTrueShareTime(): number {
    return this._lastTrueShareTm;
  }

  _init(): void {
    this.common.event.on(qj_common_def_event.EVT_TOVIK_LASTTRUESHARETM_OK, this, this.onLastTrueShare);
  }

  private onLastTrueShare(time = 0): void {
    this._lastTrueShareTm = time;
  }
}
