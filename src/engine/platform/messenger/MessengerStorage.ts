import type { KeyValueStore } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

interface Write {
  key: string;
  text: string;
}

/**
 * The host's storage without its wait, which is milliseconds a write. Reads see a write at once; the device gets the
 * writes behind the frame, one at a time and in their order, so that a sudden end leaves a state that the game has had.
 *
 * Only a write that the host is waited for can be refused to its caller. So the first write of each key waits, and
 * after a refusal every write waits until its key has been stored again.
 */
export class MessengerStorage implements KeyValueStore {
  /** As the game sees the keys that it has touched. */
  private readonly texts = new Map<string, string>();
  private readonly storedKeys = new Set<string>();
  /** Not on the device yet, the oldest first. */
  private backlog: Write[] = [];
  /** The write that the host is working on. A flush may have overtaken it. */
  private currentWrite?: Write;
  /** A hidden game may be ended without another word, so nothing is left for later then. */
  private isHidden = false;

  constructor(private readonly host: MiniGameHost) {
    host.onShow(() => {
      this.isHidden = false;
    });
    host.onHide(() => {
      this.isHidden = true;
      this.flush();
    });
  }

  get(key: string): string {
    const text = this.texts.get(key) ?? String(this.host.getStorageSync(key) ?? '');
    this.texts.set(key, text);
    return text;
  }

  set(key: string, text: string): void {
    if (this.storedKeys.has(key) && !this.isHidden) this.queueWrite({ key, text });
    else {
      this.flush();
      this.host.setStorageSync(key, text);
      this.storedKeys.add(key);
    }
    this.texts.set(key, text);
  }

  delete(key: string): void {
    if (!this.get(key)) return;
    this.flush();
    this.host.removeStorageSync(key);
    this.texts.set(key, '');
    this.storedKeys.delete(key);
  }

  clear(): void {
    this.backlog = [];
    this.host.clearStorageSync();
    for (const key of this.texts.keys()) this.texts.set(key, '');
    this.storedKeys.clear();
  }

  /** Stores all that waits, now. What follows a refused write is given up with it, since it may rely on it. */
  flush(): void {
    const writes = this.backlog.splice(0);
    try {
      for (; writes.length; writes.shift()) this.host.setStorageSync(writes[0].key, writes[0].text);
    } catch {
      for (const { key } of writes) this.texts.delete(key);
      this.storedKeys.clear();
    }
  }

  private queueWrite(write: Write): void {
    if (write.text === this.texts.get(write.key)) return;
    const last = this.backlog.at(-1);
    if (last?.key === write.key && last !== this.currentWrite) last.text = write.text;
    else this.backlog.push(write);
    this.sendNext();
  }

  private sendNext(): void {
    const [write] = this.backlog;
    if (!write || this.currentWrite) return;
    this.currentWrite = write;
    this.host.setStorage({
      key: write.key,
      data: write.text,
      success: () => this.onStored(write),
      fail: () => {
        this.currentWrite = undefined;
        this.flush();
      },
    });
  }

  private onStored(write: Write): void {
    this.currentWrite = undefined;
    if (this.backlog[0] === write) this.backlog.shift();
    else this.restoreNewest(write);
    this.sendNext();
  }

  /** A write that a flush has overtaken may have landed on top of a newer one. */
  private restoreNewest({ key, text }: Write): void {
    const newest = this.texts.get(key);
    if (newest === undefined || newest === text) return;
    if (newest) this.backlog.push({ key, text: newest });
    this.flush();
    if (!newest) this.host.removeStorageSync(key);
  }
}
