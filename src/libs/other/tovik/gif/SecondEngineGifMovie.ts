import { type SecondTexture, secondEngine } from '../foreign/SecondEngine.ts';
import { print } from '../log.ts';
import { delayOf } from './frames.ts';
import { GifLibrary } from './GifLibrary.ts';
import type { GifReader } from './GifReader.ts';

const library = new GifLibrary();

/**
 * Plays GIF files in games that are built on another engine (`SecondEngine`) instead of ours. Frees its memory when it is
 * removed from the stage.
 */
export class SecondEngineGifMovie {
  static readonly gifCache = library.gifCache;

  /** The display object. Callers add it to their own scene. */
  readonly movie = secondEngine().createBitmap();
  private readonly timer = secondEngine().createTimer(() => this.play().catch(print));
  private readonly textureCache = new Map<number, SecondTexture>();
  private frameIndex = 0;
  private _isAlive = true;

  private constructor(private readonly reader: GifReader) {
    this.movie.on('removedFromStage', () => this.destroy());
  }

  /** Calls `callback` when the animation is ready. Never calls it if the file can't be loaded. */
  static loadByUrl(
    url: string,
    callback: (player: SecondEngineGifMovie) => void,
    owner?: unknown,
    workerType = '',
    workerPath = '',
  ): void {
    const take = (reader: GifReader) =>
      new SecondEngineGifMovie(reader)._start(player => callback.call(owner, player));
    const cached = library.gifCache.get(url);
    if (cached) {
      take(cached).catch(print);
      return;
    }
    library.useWorker(workerType, workerPath);
    secondEngine()
      .loadBytes(url.trim())
      .then(file => library.parse(url, file))
      .then(take)
      .catch(print);
  }

  private async _start(ready: (player: this) => void): Promise<void> {
    const isAnimated = this.reader.valid && this.reader.animated;
    if (!isAnimated) await this._show(0, () => this.reader.dataView);
    ready(this);
    if (isAnimated && this._isAlive) this.timer.start(1);
  }

  private async play(): Promise<void> {
    const { reader, frameIndex: index } = this;
    this.frameIndex = (index + 1) % reader.images.length;
    await this._show(index, () => reader.getFrame(index));
    if (this._isAlive) this.timer.start(delayOf(reader.images[index]));
  }

  private async _show(index: number, file: () => Uint8Array): Promise<void> {
    const texture = this.textureCache.get(index) ?? (await secondEngine().decodeTexture(file()));
    if (!this._isAlive) {
      texture.dispose();
      return;
    }
    this.textureCache.set(index, texture);
    this.movie.texture = texture;
  }

  private destroy(): void {
    this._isAlive = false;
    this.timer.stop();
    for (const texture of this.textureCache.values()) texture.dispose();
    this.textureCache.clear();
  }
}
