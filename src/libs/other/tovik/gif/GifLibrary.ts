/*
 * Turns the bytes of GIF files into cached readers. A request is queued together with its
 * resolver, then either posted to the worker or parsed at once on this thread. Both ways end in
 * `_resolveJobs`, and when a worker fails, the requests still in the queue are parsed here
 * instead.
 */
import { log } from '../log.ts';
import type { MessengerWorker } from '../platform/MessengerApi.ts';
import { wx } from '../platform/messenger.ts';
import { Platform } from '../platform/Platform.ts';
import type { Fields } from '../types.ts';
import { readGif } from './frames.ts';
import { GifReader, type SerialisedReader } from './GifReader.ts';

interface Job {
  url: string;
  file: ArrayBuffer;
  resolve(reader: GifReader): void;
}

/** Caches parsed GIF files by their address. In the messenger, a worker parses them. */
export class GifLibrary {
  readonly gifCache = new Map<string, GifReader>();

  private _worker?: MessengerWorker;
  private workerPath = '';
  private _jobs: Job[] = [];

  useWorker(type: string, path: string): void {
    if (type !== 'wx' || !path || path === this.workerPath || Platform.platformType !== 'wx') return;
    this.workerPath = path;
    this._stopWorker();
    try {
      this._worker = wx().createWorker(path);
      this._worker.onMessage(message => this._onWorkerMessage(message));
      this._worker.onError?.(() => this._stopWorker());
    } catch (error) {
      log('创建worker进程失败', error);
    }
  }

  parse(url: string, file: ArrayBuffer): Promise<GifReader> {
    return new Promise(resolve => {
      // Queued before posting, so that `_stopWorker` also finds this job if `postMessage` throws.
      this._jobs.push({ url, file, resolve });
      try {
        if (this._worker) this._worker.postMessage({ msg: 'gif', id: url, buffer: file });
        else this._resolveJobs(url);
      } catch {
        this._stopWorker();
      }
    });
  }

  private _onWorkerMessage(message: Fields): void {
    const isReader = message.msg === 'gif';
    if (!isReader) log('收到worker进程错误消息', message);
    this._resolveJobs(String(message.id), isReader ? (message.reader as SerialisedReader) : undefined);
  }

  /** Stores the parsed file and resolves all requests for it. Parses the file here if the worker hasn't sent `record`. */
  private _resolveJobs(url: string, record?: SerialisedReader): void {
    const waiting = this._jobs.filter(job => job.url === url);
    // Two requests for one address are both posted, but the first reply settles both. The second
    // reply then ends here.
    if (!waiting.length) return;
    const reader = this.gifCache.get(url) ?? (record ? new GifReader(record) : readGif(waiting[0].file));
    this.gifCache.set(url, reader);
    this._jobs = this._jobs.filter(job => job.url !== url);
    for (const { resolve } of waiting) resolve(reader);
  }

  private _stopWorker(): void {
    this._worker?.terminate();
    this._worker = undefined;
    // `_resolveJobs` puts a new array into `_jobs`, so this loop keeps walking the old one. With
    // jobs for a, a and b, the first step settles both a's, the second finds nothing waiting and
    // the third settles b.
    for (const { url } of this._jobs) this._resolveJobs(url);
  }
}
