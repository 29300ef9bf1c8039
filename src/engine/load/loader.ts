import { Emitter } from '../events/Emitter.ts';
import { Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import { SharedTexture } from '../stage/SharedTexture.ts';
import { createTexture } from '../stage/smallPictures.ts';
import { permanentPictures } from '../stage/uploadPictures.ts';
import { clock } from '../time/clock.ts';
import { StallTimeout } from './StallTimeout.ts';

/** Mini-game hosts allow ten requests at once. This leaves two of them for the game's requests to its services. */
const PARALLEL_LOADS = 8;
const DEFAULT_PRIORITY = 1;
/** A file fails if no data has arrived for this long. The whole download can take longer. */
const STALL_TIMEOUT_MS = 30_000;
/**
 * After this time, new data no longer extends the time-out of a file from another host. Otherwise such a host could keep the
 * download going forever.
 */
const MAX_FOREIGN_TIMEOUT_EXTENSION_MS = 30_000;
/**
 * Matches the game's own files, whose addresses have neither a host nor a query, and files that the messenger has stored on the
 * phone. An address with a query could be a request to a service, because players choose the addresses of their avatars.
 */
const OWN_ADDRESS = /^(\/?\w[^:?]*$|wxfile:|http:\/\/(tmp|usr)\/)/;

export type FileKind = 'image' | 'bytes' | 'font';

export interface FileRequest {
  url: string;
  kind: FileKind;
}

export interface LoadOptions {
  /** Files with lower numbers load first. The default is 1. */
  priority?: number;
  /** If true, the pictures stay on the graphics card forever. Use this for pictures that most screens show. */
  stays?: boolean;
  /** Runs after each file, with the share of the files that have been loaded (0 to 1). */
  progress?: (share: number) => void;
}

type Content = Texture | Uint8Array | true;

interface Job extends FileRequest {
  priority: number;
  finish(content?: Content): void;
}

/** Files of one queue are loaded a few at a time. `running` counts those that are being loaded. */
interface LoadQueue {
  waiting: Job[];
  running: number;
}

/** Loads files and caches them by address. Emits "error" with the address of each file that fails. */
class Loader extends Emitter {
  /**
   * Where the server has the folders of the game. Each key is the start of the addresses that the game uses, such as "res/ani/".
   * `resolveUrl` replaces it by the value.
   */
  folders: Readonly<Record<string, string>> = {};
  /** How many fonts have been loaded. When this count changes, texts have to be measured again. */
  fontsLoaded = 0;

  private readonly cache = new Map<string, Content>();
  private readonly pendingLoads = new Map<string, Promise<Content>>();
  private readonly ownQueue: LoadQueue = { waiting: [], running: 0 };
  /**
   * All other files, such as players' avatars. They have their own queue, so that a slow host can't hold up the game's
   * files.
   */
  private readonly foreignQueue: LoadQueue = { waiting: [], running: 0 };
  /** Addresses of files that couldn't be loaded or read. If such a file is requested again, it is loaded before all others. */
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

  /** Loads a picture. Resolves when the next frame can draw it. */
  async image(url: string, priority?: number): Promise<Texture> {
    const texture = await this.imageWithoutUpload(url, priority);
    await platform().surface?.uploadPicture(texture.source);
    return texture;
  }

  /** Loads a picture without copying it to the graphics card. Enough for pictures that are painted onto a canvas. */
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
   * Removes a file from the cache, and its picture from the graphics card. A small picture stays there, because it shares a
   * texture with other pictures.
   */
  release(url: string): void {
    const source = this.getImage(url)?.source;
    if (!(source instanceof SharedTexture)) source?.unload();
    this.cache.delete(url);
  }

  /**
   * Loads a file and converts it with `read`. If `read` throws, loads the file once more, because it may have been incomplete.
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

  /** Removes a broken file from the cache. The next request also skips the browser's cache. */
  discardUnreadable(url: string): void {
    this.cache.delete(url);
    this.failed.add(url);
  }

  /** Returns the address on the server for a file in one of the `folders`. Returns any other address unchanged. */
  resolveUrl(url: string): string {
    const folder = url && Object.keys(this.folders).find(start => url.startsWith(start));
    return folder ? this.folders[folder] + url.slice(folder.length) : url;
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
      this.startWaitingJobs(queue);
    });
  }

  private startWaitingJobs(queue: LoadQueue): void {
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
      this.startWaitingJobs(queue);
    };
    let abort = () => {};
    const stallTimeout = new StallTimeout(STALL_TIMEOUT_MS, () => {
      end();
      abort();
    });
    // Some platforms can't abort a download. If the file arrives after its time-out, put it into the cache for the next
    // request.
    const done = (content?: Content) => {
      if (!isOver) end(content);
      else if (content) clock.post(() => finish(content));
    };
    const onProgress = () => {
      const isTooLong = isForeign && clock.now - startedAt > MAX_FOREIGN_TIMEOUT_EXTENSION_MS;
      if (!isOver && !isTooLong) stallTimeout.renew();
    };
    const { files } = platform();
    const address = this.resolveUrl(url);
    if (!url) done();
    else if (kind === 'bytes') abort = files.bytes(address, done, onProgress, this.failed.has(url));
    else if (kind === 'font') abort = files.font(address, familyOf(url), done, onProgress);
    else abort = files.image(address, source => done(source && createTexture(source)), onProgress, isForeign);
  }
}

/** Returns the font family of a file: its name without folder and ending. */
function familyOf(url: string): string {
  return url.replace(/^.*\/|\.[^./]*$/g, '');
}

export const loader = new Loader();
