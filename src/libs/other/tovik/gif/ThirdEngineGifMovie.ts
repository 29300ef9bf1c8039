import { type SpriteFrame, thirdEngine } from '../foreign/ThirdEngine.ts';
import { print } from '../log.ts';
import { Platform } from '../platform/Platform.ts';
import { delayOf, readGif } from './frames.ts';
import type { GifReader } from './GifReader.ts';

const OPAQUE = 255;

/**
 * Plays GIF files in games that are built on another engine (`ThirdEngine`) instead of ours. Creates a texture from the pixels
 * of each frame.
 */
export class ThirdEngineGifMovie {
  static readonly gifCache = new Map<string, GifReader>();

  /** The display object. Callers add it to their own scene, and can set its size. */
  readonly movie = thirdEngine().createNode();
  readonly sprite = this.movie.addComponent('sprite');
  private readonly textureCache = new Map<number, SpriteFrame>();
  private isPlaying = false;

  private constructor(readonly url: string) {}

  /** Calls `callback` when the animation is ready. Never calls it if the file can't be loaded. */
  static loadByUrl(url: string, callback: (player: ThirdEngineGifMovie) => void, owner?: unknown): void {
    const player = new ThirdEngineGifMovie(url);
    player._load(() => callback.call(owner, player)).catch(print);
  }

  dispose(): void {
    if (!this.isPlaying) return;
    this.isPlaying = false;
    for (const frame of this.textureCache.values()) frame.destroy();
    this.textureCache.clear();
    this.sprite.destroy();
  }

  private async _load(ready: () => void): Promise<void> {
    const engine = thirdEngine();
    const { gifCache } = ThirdEngineGifMovie;
    if (!gifCache.has(this.url)) {
      const { status, bytes } = await engine.requestBytes(this.url);
      if (status < 200 || status >= 400) return;
      gifCache.set(this.url, readGif(bytes));
    }
    const reader = gifCache.get(this.url)!;
    this.isPlaying = reader.valid && reader.animated;
    if (!this.isPlaying)
      this.sprite.spriteFrame = engine.createSpriteFrame(await engine.loadTexture(this.url));
    ready();
    this.play(reader, 0);
  }

  private play(reader: GifReader, index: number): void {
    if (!this.isPlaying) return;
    const { movie, sprite } = this;
    try {
      if (!this.textureCache.has(index)) this.textureCache.set(index, this._frameOf(reader, index));
    } catch (error) {
      // The frame is damaged, so keep showing the one before.
      print(error);
      return;
    }
    sprite.keepsNodeSize = movie.width > 0 && movie.height > 0;
    sprite.spriteFrame = this.textureCache.get(index);
    const next = (index + 1) % reader.images.length;
    Platform.instance.setTimeout(() => this.play(reader, next), delayOf(reader.images[index]));
  }

  private _frameOf(reader: GifReader, index: number): SpriteFrame {
    const engine = thirdEngine();
    const { localPalette = new Uint8Array() } = reader.images[index];
    const rgba = new Uint8Array(reader.width * reader.height * 4).fill(OPAQUE);
    reader.getPixels(index).forEach((colour, cell) => {
      rgba.set(localPalette.subarray(colour * 3, colour * 3 + 3), cell * 4);
    });
    const texture = engine.createTexture(rgba, reader.width, reader.height);
    const { width, height } = this.movie;
    return engine.createSpriteFrame(width && height ? Object.assign(texture, { width, height }) : texture);
  }
}
