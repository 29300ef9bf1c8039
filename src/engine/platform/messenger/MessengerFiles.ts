import { ImageSource, type TextureSource } from '../../pixi.ts';
import { admitForeign } from '../foreignPicture.ts';
import type { FileSource } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';
import type { Packages } from './Packages.ts';

/** The host can't break a package off. */
const goOn = () => {};

export class MessengerFiles implements FileSource {
  /** The host names a loaded face itself. */
  private readonly families = new Map<string, string>();

  constructor(
    private readonly host: MiniGameHost,
    private readonly packages: Packages,
  ) {}

  bytes(url: string, done: (bytes?: Uint8Array) => void, came: () => void): () => void {
    this.packages.read(url, came).then(
      bytes => done(new Uint8Array(bytes)),
      () => done(),
    );
    return goOn;
  }

  image(
    url: string,
    done: (source?: TextureSource) => void,
    came: () => void,
    isForeign?: boolean,
  ): () => void {
    this.loadImage(url, came, isForeign).then(done, () => done());
    return goOn;
  }

  font(url: string, family: string, done: (loaded?: true) => void, came: () => void): () => void {
    this.loadFont(url, family, came).then(done, () => done());
    return goOn;
  }

  /** A font in CSS form, with the host's names for our families. */
  localFont(font: string): string {
    return font.replace(/"([^"]+)"/g, (_, family: string) => `"${this.families.get(family) ?? family}"`);
  }

  private async loadImage(url: string, came: () => void, isForeign?: boolean): Promise<TextureSource> {
    if (isForeign) admitForeign(url);
    const path = await this.packages.open(url, came);
    const image = this.host.createImage();
    await new Promise<void>((onload, onerror) => Object.assign(image, { onload, onerror, src: path }));
    if (isForeign) admitForeign(url, { pixels: image.width * image.height });
    return new ImageSource({ resource: image as never, autoGenerateMipmaps: true });
  }

  private async loadFont(url: string, family: string, came: () => void): Promise<true | undefined> {
    const hostsName = this.host.loadFont(await this.packages.open(url, came));
    if (!hostsName) return undefined;
    this.families.set(family, hostsName);
    return true;
  }
}
