import { storage } from '../../../engine/index.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import { parseRecord } from '../inner_utils/json.ts';
import type { Framework } from '../qj_common.ts';

/** Keeps the share cycles, and the time of the player's last real share, by which the share points tell inactive players. */
export class qj_rule_shareorvideo_wx {
  /** By share key, as the last run left them. */
  cycles: Record<string, unknown> = {};
  private _lastTrueShareTm = 0;

  constructor(private readonly common: Framework) {}

  /** In seconds, as the account keeps it; 0 while none is known. */
  get lastTrueShareTime(): number {
    return this._lastTrueShareTm;
  }

  _init(): void {
    this.cycles = parseRecord(storage.get(`QJSHARECYCILIST_${this.common.config.gameid}`)) ?? {};
    this.common.event.on(qj_common_def_event.EVT_TOVIK_LASTTRUESHARETM_OK, this, this.onLastTrueShare);
  }

  private onLastTrueShare(time = 0): void {
    this._lastTrueShareTm = time;
  }
}
