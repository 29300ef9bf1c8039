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

/** The run's GIF files by address, each parsed once: in the messenger's worker where there is one, else in place. */
export class GifLibrary {
  readonly gifCache = new Map<string, GifReader>();

  private worker?: MessengerWorker;
  private workerPath = '';
  private jobs: Job[] = [];

  useWorker(type: string, path: string): void {
    if (type !== 'wx' || !path || path === this.workerPath || Platform.platformType !== 'wx') return;
    this.workerPath = path;
    this.dismissWorker();
    try {
      this.worker = wx().createWorker(path);
      this.worker.onMessage(message => this.onAnswer(message));
      this.worker.onError?.(() => this.dismissWorker());
    } catch (error) {
      log('创建worker进程失败', error);
    }
  }

  parse(url: string, file: ArrayBuffer): Promise<GifReader> {
    return new Promise(resolve => {
      this.jobs.push({ url, file, resolve });
      try {
        if (this.worker) this.worker.postMessage({ msg: 'gif', id: url, buffer: file });
        else this.finish(url);
      } catch {
        this.dismissWorker();
      }
    });
  }

  private onAnswer(message: Fields): void {
    const isReader = message.msg === 'gif';
    if (!isReader) log('收到worker进程错误消息', message);
    this.finish(String(message.id), isReader ? (message.reader as SerialisedReader) : undefined);
  }

  /** Without a record from the worker the file is parsed here. */
  private finish(url: string, record?: SerialisedReader): void {
    const waiting = this.jobs.filter(job => job.url === url);
    if (!waiting.length) return;
    const reader = this.gifCache.get(url) ?? (record ? new GifReader(record) : readGif(waiting[0].file));
    this.gifCache.set(url, reader);
    this.jobs = this.jobs.filter(job => job.url !== url);
    for (const { resolve } of waiting) resolve(reader);
  }

  private dismissWorker(): void {
    this.worker?.terminate();
    this.worker = undefined;
    for (const { url } of this.jobs) this.finish(url);
  }
}
