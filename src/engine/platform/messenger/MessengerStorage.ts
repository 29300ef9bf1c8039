import type { KeyValueStore } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';

interface Write {
  key: string;
  text: string;
}

/**
 * The storage of the mini-game host. Writes texts in the background, because a write would block the game for milliseconds.
 * Writes them in the order in which the game has set them. If the game crashes, only the latest texts are lost.
 *
 * The first write of each key blocks the game, because only a blocking write can report an error to its caller.
 */
export class MessengerStorage implements KeyValueStore {
  /** The current texts of all keys that the game has read or written. */
  private readonly texts = new Map<string, string>();
  /** Keys whose first text has been stored without an error. Later texts of these keys are written in the background. */
  private readonly storedKeys = new Set<string>();
  /** Texts that are not on the device yet. The oldest is the first. */
  private backlog: Write[] = [];
  /** The write that the host is carrying out. Meanwhile, `flush` may have stored a newer text. */
  private currentWrite?: Write;
  /** While the game is hidden, the host can end it without a warning. So texts are then stored at once. */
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

  /** Stores all waiting texts at once. If one can't be stored, drops the later ones, too, because they may depend on it. */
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

  /** Stores the newest text of a key again, because an older write that has just ended may have replaced it. */
  private restoreNewest({ key, text }: Write): void {
    const newest = this.texts.get(key);
    if (newest === undefined || newest === text) return;
    if (newest) this.backlog.push({ key, text: newest });
    this.flush();
    if (!newest) this.host.removeStorageSync(key);
  }
}
