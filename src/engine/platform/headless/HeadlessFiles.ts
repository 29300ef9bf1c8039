import { loadImage } from '@napi-rs/canvas';
import { TextureSource } from '../../pixi.ts';
import type { FileSource } from '../Platform.ts';
import type { DelayedResults } from './DelayedResults.ts';
import type { TextMetrics } from './TextMetrics.ts';

/** The bytes of a file, or only the size of a picture or the duration of a sound in ms. Undefined if the file is missing. */
export type HeadlessFile = Uint8Array | { width: number; height: number } | { duration: number } | undefined;

export type FileLookup = (url: string) => HeadlessFile | Promise<HeadlessFile>;

/** Loads files in headless tests. Pictures become textures that have a size but no pixels. */
export class HeadlessFiles implements FileSource {
  constructor(
    private readonly lookUp: FileLookup,
    private readonly results: DelayedResults,
    private readonly metrics: TextMetrics,
    private readonly delayOf?: (url: string) => number,
  ) {}

  bytes(url: string, done: (bytes?: Uint8Array) => void): () => void {
    const read = async () => {
      const file = await this.lookUp(url);
      // If the test has given only the size of a picture or the duration of a sound, return an empty file, so that the game can
      // preload it.
      return file instanceof Uint8Array ? file : file && new Uint8Array();
    };
    this.results.request(read, done, () => this.delayOf?.(url) ?? 0);
    return () => {};
  }

  image(url: string, done: (source?: TextureSource) => void): () => void {
    const read = async () => {
      const file = await this.lookUp(url);
      const size =
        file instanceof Uint8Array ? await loadImage(Buffer.from(file)).catch(() => undefined) : file;
      return size && 'width' in size
        ? new TextureSource({ width: size.width, height: size.height })
        : undefined;
    };
    this.results.request(read, done, () => this.delayOf?.(url) ?? 0);
    return () => {};
  }

  font(url: string, family: string, done: (loaded?: true) => void): () => void {
    return this.bytes(url, bytes => done((bytes && this.metrics.addFont(family, bytes)) || undefined));
  }
}
