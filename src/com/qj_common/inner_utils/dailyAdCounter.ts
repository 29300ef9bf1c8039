import { clock, storage } from '../../../engine/index.ts';
import { TimeUtils } from '../../qj_utils/TimeUtils.ts';
import { parseRecord } from './json.ts';

/** How many shows were counted under the key on the device's present day. */
export function adsShownToday(key: string): number {
  const record = parseRecord(storage.get(key));
  return record && TimeUtils.IsSameDay(Number(record.stamp), clock.wallTime) ? Number(record.cnt) || 0 : 0;
}

/** Counts one more show and gives the day's new count. A record without its two fields stays as it is, at 0. */
export function countAdShow(key: string): number {
  const record = parseRecord(storage.get(key));
  if (record && (!record.stamp || record.cnt === undefined)) return 0;
  const cnt = adsShownToday(key) + 1;
  storage.set(key, JSON.stringify({ stamp: clock.wallTime, cnt }));
  return cnt;
}
