import { ImageSource, type TextureSource } from '../../pixi.ts';
import { throwIfTooLarge } from '../foreignPicture.ts';
import type { FileSource } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';
import type { Packages } from './Packages.ts';

/** Does nothing, because the host can't cancel the loading of a package. */
const cannotAbort = () => {};

export class MessengerFiles implements FileSource {
  /** The host's name for each of our fonts, by our own name. */
  private readonly hostFamilies = new Map<string, string>();

  constructor(
    private readonly host: MiniGameHost,
    private readonly packages: Packages,
  ) {}

  bytes(url: string, done: (bytes?: Uint8Array) => void, onProgress: () => void): () => void {
    this.packages.read(url, onProgress).then(
      bytes => done(new Uint8Array(bytes)),
      () => done(),
    );
    return cannotAbort;
  }

  image(
    url: string,
    done: (source?: TextureSource) => void,
    onProgress: () => void,
    isForeign?: boolean,
  ): () => void {
    this.loadImage(url, onProgress, isForeign).then(done, () => done());
    return cannotAbort;
  }

  font(url: string, family: string, done: (loaded?: true) => void, onProgress: () => void): () => void {
    this.loadFont(url, family, onProgress).then(done, () => done());
    return cannotAbort;
  }

  /** Replaces the names of our fonts in a CSS font with the host's names. */
  withHostFontNames(font: string): string {
    return font.replace(/"([^"]+)"/g, (_, family: string) => `"${this.hostFamilies.get(family) ?? family}"`);
  }

  private async loadImage(url: string, onProgress: () => void, isForeign?: boolean): Promise<TextureSource> {
    if (isForeign) throwIfTooLarge(url);
    const path = await this.packages.open(url, onProgress);
    const image = this.host.createImage();
    await new Promise<void>((onload, onerror) => Object.assign(image, { onload, onerror, src: path }));
    if (isForeign) throwIfTooLarge(url, { pixels: image.width * image.height });
    return new ImageSource({ resource: image as never, autoGenerateMipmaps: true });
  }

  private async loadFont(url: string, family: string, onProgress: () => void): Promise<true | undefined> {
    const hostFamily = this.host.loadFont(await this.packages.open(url, onProgress));
    if (!hostFamily) return undefined;
    this.hostFamilies.set(family, hostFamily);
    return true;
  }
}
