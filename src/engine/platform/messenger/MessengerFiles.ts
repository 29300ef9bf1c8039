import { ImageSource, type TextureSource } from '../../pixi.ts';
import type { FileSource } from '../Platform.ts';
import type { MiniGameHost } from './MiniGameHost.ts';
import type { Packages } from './Packages.ts';

export class MessengerFiles implements FileSource {
  /** The host names a loaded face itself. */
  private readonly families = new Map<string, string>();

  constructor(
    private readonly host: MiniGameHost,
    private readonly packages: Packages,
  ) {}

  bytes(url: string, done: (bytes?: Uint8Array) => void): void {
    this.packages.read(url).then(
      bytes => done(new Uint8Array(bytes)),
      () => done(),
    );
  }

  image(url: string, done: (source?: TextureSource) => void): void {
    this.loadImage(url).then(done, () => done());
  }

  font(url: string, family: string, done: (loaded?: true) => void): void {
    this.loadFont(url, family).then(done, () => done());
  }

  /** A font in CSS form, with the host's names for our families. */
  localFont(font: string): string {
    return font.replace(/"([^"]+)"/g, (_, family: string) => `"${this.families.get(family) ?? family}"`);
  }

  private async loadImage(url: string): Promise<TextureSource> {
    const path = await this.packages.open(url);
    const image = this.host.createImage();
    await new Promise<void>((onload, onerror) => Object.assign(image, { onload, onerror, src: path }));
    return new ImageSource({ resource: image as never, autoGenerateMipmaps: true });
  }

  private async loadFont(url: string, family: string): Promise<true | undefined> {
    const hostsName = this.host.loadFont(await this.packages.open(url));
    if (!hostsName) return undefined;
    this.families.set(family, hostsName);
    return true;
  }
}
