import { isRecord } from '../src/com/qj_common/inner_utils/json.ts';
import { newPlayerRecord, type PlayerRecord } from './playerRecord.ts';
import type { Store } from './store.ts';

export type Patch<T> = T extends unknown[] ? T : T extends object ? { [K in keyof T]?: Patch<T[K]> } : T;

/** Merges `patch` into `base`, field by field. Lists and plain values are replaced. */
function mergeFields(base: unknown, patch: unknown): unknown {
  if (patch === undefined) return base;
  if (!isRecord(base) || !isRecord(patch)) return patch;
  const names = new Set([...Object.keys(base), ...Object.keys(patch)]);
  return Object.fromEntries([...names].map(name => [name, mergeFields(base[name], patch[name])]));
}

/** How far `readEarlier` can look back. */
const EARLIER_RECORDS_KEPT_MS = 30_000;

/** Keeps the players' records, and for a short time also earlier copies of them. */
export class Players {
  /** Copies of records from before their latest changes, with the time of each change. The oldest comes first. */
  private earlierRecords: { openid: string; text: string; time: number }[] = [];

  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  openids(): string[] {
    return [...this.store.keys()];
  }

  /** Returns a copy of the player's record. Fields that the stored record lacks get their defaults. */
  read(openid: string): PlayerRecord {
    return this.parse(this.store.get(openid));
  }

  /** Returns a copy of the record as it was `ms` milliseconds ago. */
  readEarlier(openid: string, ms: number): PlayerRecord {
    const since = this.now() - ms;
    const replaced = this.earlierRecords.find(entry => entry.openid === openid && entry.time > since);
    return replaced ? this.parse(replaced.text) : this.read(openid);
  }

  write(openid: string, record: Patch<PlayerRecord>): void {
    const text = JSON.stringify(record);
    const former = this.store.get(openid);
    if (text === former) return;
    this.store.set(openid, text);
    const time = this.now();
    this.earlierRecords = this.earlierRecords.filter(
      entry => Math.abs(time - entry.time) < EARLIER_RECORDS_KEPT_MS,
    );
    if (former) this.earlierRecords.push({ openid, text: former, time });
  }

  patch(openid: string, patch: Patch<PlayerRecord>): void {
    this.write(openid, mergeFields(this.read(openid), patch) as PlayerRecord);
  }

  remove(openid: string): void {
    this.store.delete(openid);
  }

  private parse(text = '{}'): PlayerRecord {
    return mergeFields(newPlayerRecord(this.now()), JSON.parse(text)) as PlayerRecord;
  }
}
