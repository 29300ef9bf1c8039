import { storage } from '../../../engine/index.ts';
import { messenger } from '../../../libs/other/tovik/index.ts';
import { qj_common_def_config } from '../inner_config/qj_common_def_config.ts';
import { isRecord, parseRecord } from '../inner_utils/json.ts';
import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';

const LOWEST_VIDEO_POINT = 200;
const COUNTERS = ['count', 'sharecount', 'starttime', 'sharepointindex'] as const;

export interface ShareCycleRecord {
  key: string;
  /**
   * How many rewards the player has earned in the current step of `sharepointlist`. A step is, for example, "earn two rewards
   * by sharing".
   */
  count: number;
  /** How many shares were counted in the current two-hour cycle. */
  sharecount: number;
  starttime: number;
  sharepointindex: number;
  sharepointlist?: number[];
}

function isCycleRecord(value: unknown): value is ShareCycleRecord {
  if (!isRecord(value) || !COUNTERS.every(name => Number.isFinite(value[name]))) return false;
  const points = value.sharepointlist ?? [];
  return Array.isArray(points) && points.every(Number.isFinite);
}

/**
 * Decides whether the player earns the next reward by sharing a link or by watching a video. Counts the shared links of each
 * two-hour cycle, separately for each kind of reward (`key`).
 */
export class ShareCycles {
  /** True once the time of the player's last share is known, because `getSharePoint` needs it. */
  canRedrawPoints = false;
  private readonly _storageKey: string;
  private readonly _records: Map<string, ShareCycleRecord>;

  constructor(private readonly _common: Framework) {
    this._storageKey = `QJSHARECYCILIST_${_common.config.gameid}`;
    const stored = Object.entries(parseRecord(storage.get(this._storageKey)) ?? {});
    this._records = new Map(
      stored.filter((entry): entry is [string, ShareCycleRecord] => isCycleRecord(entry[1])),
    );
  }

  _checkCycLimit(key: string): boolean {
    const { DEF_SHARELIMIT_CYCLE, DEF_SHARELIMIT_MAX } = qj_common_def_config;
    const { starttime, sharecount } = this._updateCyc(key);
    return this._common.servertime.now - starttime < DEF_SHARELIMIT_CYCLE && sharecount > DEF_SHARELIMIT_MAX;
  }

  countReward(key: string, isShare: boolean): void {
    const record = this._updateCyc(key);
    if (isShare) record.sharecount++;
    record.count++;
    this._save();
    trace('qj_rule_shareorvideo_wx::addCycCnt->增加周期内循环次数,sharekey:', key, record);
  }

  /**
   * Returns whether the player must share for the next reward, instead of watching a video. If all rewards of the current step
   * are earned, first moves on to the next step.
   */
  isShareNext(key: string): boolean {
    const record = this._updateCyc(key);
    record.sharepointlist ??= this._common.config.getSharePoint(key);
    const points = record.sharepointlist;
    const point = () => points[record.sharepointindex] ?? 0;
    if (record.count >= point() % 100) {
      record.sharepointindex = record.sharepointindex + 1 < points.length ? record.sharepointindex + 1 : 0;
      record.count = 0;
      this._save();
    }
    return point() < LOWEST_VIDEO_POINT;
  }

  private _updateCyc(key: string): ShareCycleRecord {
    const { config, servertime } = this._common;
    const record = this._records.get(key) ?? {
      key,
      count: 0,
      sharecount: 0,
      starttime: 0,
      sharepointindex: 0,
    };
    this._records.set(key, record);
    if (servertime.now - record.starttime <= qj_common_def_config.DEF_SHARELIMIT_CYCLE) return record;
    record.sharecount = 0;
    record.starttime = servertime.now;
    if (config.OPXConfig && this.canRedrawPoints) record.sharepointlist = config.getSharePoint(key);
    this._save();
    trace('qj_rule_shareorvideo_wx::updateCyc->精力周期超过,重置精力周期 key:', key);
    return record;
  }

  private _save(): void {
    const data = JSON.stringify(Object.fromEntries(this._records));
    if (this._common.platform.iswxgame) messenger()?.setStorage({ key: this._storageKey, data });
    else storage.set(this._storageKey, data);
  }
}
