import { isRecord } from '../src/com/qj_common/inner_utils/json.ts';
import { newPlayerRecord, type PlayerRecord } from './playerRecord.ts';
import type { Store } from './store.ts';

export type Patch<T> = T extends unknown[] ? T : T extends object ? { [K in keyof T]?: Patch<T[K]> } : T;

/** Records are merged field by field; lists and plain values are replaced. */
function merged(base: unknown, patch: unknown): unknown {
  if (patch === undefined) return base;
  if (!isRecord(base) || !isRecord(patch)) return patch;
  const names = new Set([...Object.keys(base), ...Object.keys(patch)]);
  return Object.fromEntries([...names].map(name => [name, merged(base[name], patch[name])]));
}

/** The players' records, read from and written to a store. */
export class Players {
  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  openids(): string[] {
    return [...this.store.keys()];
  }

  /** A copy of the record, with defaults for all that the stored one lacks. */
  read(openid: string): PlayerRecord {
    return merged(newPlayerRecord(this.now()), JSON.parse(this.store.get(openid) ?? '{}')) as PlayerRecord;
  }

  write(openid: string, record: Patch<PlayerRecord>): void {
    const text = JSON.stringify(record);
    if (text !== this.store.get(openid)) this.store.set(openid, text);
  }

  patch(openid: string, patch: Patch<PlayerRecord>): void {
    this.write(openid, merged(this.read(openid), patch) as PlayerRecord);
  }

  remove(openid: string): void {
    this.store.delete(openid);
  }
}
