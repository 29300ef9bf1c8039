import { clock, storage } from '../../../engine/index.ts';
import { TimeUtils } from '../../qj_utils/TimeUtils.ts';
import { parseRecord } from './json.ts';

/** Returns how many ads were shown today, by the device's calendar. `key` is the counter's storage key. */
export function adsShownToday(key: string): number {
  const record = parseRecord(storage.get(key));
  return record && TimeUtils.IsSameDay(Number(record.stamp), clock.wallTime) ? Number(record.cnt) || 0 : 0;
}

/** Adds one to today's count and returns it. Returns 0 and changes nothing if the stored counter lacks a field. */
export function countAdShow(key: string): number {
  const record = parseRecord(storage.get(key));
  if (record && (!record.stamp || record.cnt === undefined)) return 0;
  const cnt = adsShownToday(key) + 1;
  storage.set(key, JSON.stringify({ stamp: clock.wallTime, cnt }));
  return cnt;
}
