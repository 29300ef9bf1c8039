import type { MessengerWorker } from '../platform/MessengerApi.ts';
import { GifReader } from './GifReader.ts';

export const DAMAGED_GIF = '解析GIF数据发生异常';

/** The SDK inside a worker: it answers each GIF file with its reader, all frames written out, and does nothing else. */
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
      // Somebody waits for this file.
      worker.postMessage({ msg: 'error', id, error: String(error) });
    }
  });
}
