import { Emitter } from '../events/Emitter.ts';
import { Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import { SharedPage } from '../stage/SharedPage.ts';
import { createTexture } from '../stage/smallPictures.ts';
import { permanentPictures } from '../stage/uploadPictures.ts';
import { clock } from '../time/clock.ts';
import { StallTimeout } from './StallTimeout.ts';

/** Mini-game hosts allow ten requests at once; the rest is left to the game's own. */
const PARALLEL_LOADS = 8;
const DEFAULT_PRIORITY = 1;
/** When nothing has come for so long, a file counts as failed. On a slow line a large one takes longer. */
const STALL_TIMEOUT_MS = 30_000;
/** Another host could keep a file coming for ever: what comes later renews no patience. */
const FOREIGN_TIMEOUT_MS = 30_000;
/** The game asks for all its own files without naming a host. The others lie on the phone, where the messenger has put them. */
const OWN_ADDRESS = /^(\/?\w[^:]*$|wxfile:|http:\/\/(tmp|usr)\/)/;

export type FileKind = 'image' | 'bytes' | 'font';

export interface FileRequest {
  url: string;
  kind: FileKind;
}

export interface LoadOptions {
  /** Lower numbers load first; 1 by default. */
  priority?: number;
  /** Most screens show these pictures: they never leave the graphics card. */
  stays?: boolean;
  /** After each file, with the share of the list that has arrived. */
  progress?: (share: number) => void;
}

type Content = Texture | Uint8Array | true;

interface Job extends FileRequest {
  priority: number;
  finish(content?: Content): void;
}

/** Files that wait for each other's places. */
interface LoadQueue {
  waiting: Job[];
  running: number;
}

/** Loads files and keeps them by address. Sends "error" with the address of each file that fails. */
class Loader extends Emitter {
  /** Put before every relative address. */
  basePath = '';
  /** Texts that were measured at a lower count may have the wrong shape. */
  fontsLoaded = 0;

  private readonly cache = new Map<string, Content>();
  private readonly pendingLoads = new Map<string, Promise<Content>>();
  private readonly ownQueue: LoadQueue = { waiting: [], running: 0 };
  /** Their addresses come from services, and partly from other players: the game's own files wait for none of them. */
  private readonly foreignQueue: LoadQueue = { waiting: [], running: 0 };
  /**
   * These didn't come, or couldn't be read. They were due long ago, so their next try goes before what still waits for its
   * first, and no cache may bring the same again.
   */
  private readonly failed = new Set<string>();

  /** Resolves when every file is in the cache; rejects as soon as one fails. */
  async load(files: readonly FileRequest[], { priority, stays, progress }: LoadOptions = {}): Promise<void> {
    let arrived = 0;
    const loadOne = async (file: FileRequest) => {
      if (file.kind !== 'image') await this.fetch(file, priority);
      else {
        const { source } = await this.image(file.url, priority);
        if (stays) permanentPictures.add(source);
      }
      progress?.(++arrived / files.length);
    };
    await Promise.all(files.map(loadOne));
  }

  /** Resolves when a frame can show it at once. */
  async image(url: string, priority?: number): Promise<Texture> {
    const texture = await this.imageWithoutUpload(url, priority);
    await platform().surface?.uploadPicture(texture.source);
    return texture;
  }

  /** For who only paints with it: it stays away from the graphics card until a frame wants it. */
  imageWithoutUpload(url: string, priority?: number): Promise<Texture> {
    return this.fetch({ url, kind: 'image' }, priority) as Promise<Texture>;
  }

  bytes(url: string, priority?: number): Promise<Uint8Array> {
    return this.fetch({ url, kind: 'bytes' }, priority) as Promise<Uint8Array>;
  }

  getImage(url: string): Texture | undefined {
    const content = this.cache.get(url);
    return content instanceof Texture ? content : undefined;
  }

  getBytes(url: string): Uint8Array | undefined {
    const content = this.cache.get(url);
    return content === true || content instanceof Texture ? undefined : content;
  }

  /**
   * Forgets the file and frees its picture on the graphics card. A sprite that still shows it keeps it alive, and a small
   * one stays on the page that it shares.
   */
  release(url: string): void {
    const source = this.getImage(url)?.source;
    if (!(source instanceof SharedPage)) source?.unload();
    this.cache.delete(url);
  }

  /**
   * Reads a file. One that can't be read is asked for once more: it may have been cut short on its way here, or while it was
   * being copied to the server.
   */
  async read<Result>(url: string, read: (bytes: Uint8Array) => Result): Promise<Result> {
    const bytes = await this.bytes(url);
    try {
      return read(bytes);
    } catch {
      this.discardUnreadable(url);
      return read(await this.bytes(url));
    }
  }

  /** What has come can't be read. */
  discardUnreadable(url: string): void {
    this.cache.delete(url);
    this.failed.add(url);
  }

  /** The address under which the host finds a file. Complete addresses, formatted ones too, stay as they are. */
  formatUrl(url: string): string {
    if (!url || /^([a-z][a-z\d+.-]*:|\/)/i.test(url)) return url;
    return url.startsWith(this.basePath) ? url : this.basePath + url;
  }

  private fetch(file: FileRequest, priority = DEFAULT_PRIORITY): Promise<Content> {
    const cached = this.cache.get(file.url);
    if (cached) return Promise.resolve(cached);
    const loading = this.pendingLoads.get(file.url) ?? this.enqueue(file, priority);
    this.pendingLoads.set(file.url, loading);
    return loading;
  }

  private enqueue({ url, kind }: FileRequest, priority: number): Promise<Content> {
    return new Promise((resolve, reject) => {
      const finish = (content?: Content) => {
        this.pendingLoads.delete(url);
        if (!content) {
          this.failed.add(url);
          this.emit('error', url);
          reject(new Error(`Could not load "${url}"`));
          return;
        }
        this.failed.delete(url);
        this.cache.set(url, content);
        if (kind === 'font') this.fontsLoaded++;
        resolve(content);
      };
      const queue = OWN_ADDRESS.test(url) ? this.ownQueue : this.foreignQueue;
      queue.waiting.push({ url, kind, priority: this.failed.has(url) ? 0 : priority, finish });
      queue.waiting.sort((a, b) => a.priority - b.priority);
      this.startWaiting(queue);
    });
  }

  private startWaiting(queue: LoadQueue): void {
    const { maxParallelLoads = PARALLEL_LOADS } = platform().files;
    while (queue.running < maxParallelLoads && queue.waiting.length)
      this.start(queue.waiting.shift()!, queue);
  }

  private start({ url, kind, finish }: Job, queue: LoadQueue): void {
    queue.running++;
    const isForeign = queue === this.foreignQueue;
    const startedAt = clock.now;
    let isOver = false;
    const end = (content?: Content) => {
      stallTimeout.end();
      isOver = true;
      queue.running--;
      clock.post(() => finish(content));
      this.startWaiting(queue);
    };
    let abort = () => {};
    const stallTimeout = new StallTimeout(STALL_TIMEOUT_MS, () => {
      end();
      abort();
    });
    // What comes after all serves whoever asks next.
    const done = (content?: Content) => {
      if (!isOver) end(content);
      else if (content) clock.post(() => finish(content));
    };
    const onProgress = () => {
      const isTooLong = isForeign && clock.now - startedAt > FOREIGN_TIMEOUT_MS;
      if (!isOver && !isTooLong) stallTimeout.renew();
    };
    const { files } = platform();
    const address = this.formatUrl(url);
    if (!url) done();
    else if (kind === 'bytes') abort = files.bytes(address, done, onProgress, this.failed.has(url));
    else if (kind === 'font') abort = files.font(address, familyOf(url), done, onProgress);
    else abort = files.image(address, source => done(source && createTexture(source)), onProgress, isForeign);
  }
}

/** A font's family is its file name without the ending. */
function familyOf(url: string): string {
  return url.replace(/^.*\/|\.[^./]*$/g, '');
}

export const loader = new Loader();
