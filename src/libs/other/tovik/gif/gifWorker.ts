import type { MessengerWorker } from '../platform/MessengerApi.ts';
import { GifReader } from './GifReader.ts';

export const DAMAGED_GIF = '解析GIF数据发生异常';

/** Runs inside a worker. Parses each GIF file that it receives, and replies with the parsed file and all its frames. */
export function serveAsGifWorker(
  worker: Pick<MessengerWorker, 'onMessage' | 'postMessage'>,
  print: (...parts: unknown[]) => void,
): void {
  worker.onMessage(({ msg, id, buffer }) => {
    if (msg !== 'gif' || !id || !buffer) return;
    try {
      const reader = new GifReader(buffer as ArrayBuffer, error => print(DAMAGED_GIF, error));
      if (reader.valid) for (const index of reader.images.keys()) reader.getFrame(index);
      worker.postMessage({ msg, id, reader: reader.serialise() });
    } catch (error) {
      // Always reply, even after an error. Otherwise the request for this file would never end.
      worker.postMessage({ msg: 'error', id, error: String(error) });
    }
  });
}
