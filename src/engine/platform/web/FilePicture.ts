import { ExtensionType, extensions, type GlTexture, ImageSource, type WebGLRenderer } from '../../pixi.ts';
import { nextTask } from './FrameLoop.ts';

/** In pixels. */
const STRIP = 512 * 1024;
/** For so long a picture stays unpacked for whoever has waited for it. */
const UNPACKED_MS = 5000;

/**
 * A picture that the browser unpacks beside the game, and that comes to the card in strips, each in a task of its own:
 * whole, an atlas would hold up a cheap phone for some hundred ms. It comes when a frame wants it or before, also after the
 * clean-up has taken it from the card. Until all of it is there, nothing of it is seen.
 */
export class FilePicture extends ImageSource {
  /** Until the card has all of it. */
  arrival?: Promise<void>;

  private onCard?: GlTexture;
  private unpacked?: ImageBitmap;

  constructor(
    private readonly file: Blob,
    private readonly image: HTMLImageElement,
    unpacked: ImageBitmap,
    private readonly track: (work: Promise<unknown>) => void,
  ) {
    // Without mipmaps a picture that is shown small has jagged edges. WebGL 1 makes none for sizes like ours.
    super({ resource: unpacked, autoGenerateMipmaps: true });
    this.uploadMethodId = 'file';
    this.on('unload', () => {
      this.onCard = undefined;
    });
    this.keep(unpacked);
  }

  /** A pen would wait for a packed picture as the card does. */
  async unpack(): Promise<void> {
    if (this.unpacked) return;
    const unpacked = await createImageBitmap(this.file).catch(() => undefined);
    if (unpacked) this.keep(unpacked);
  }

  upload(texture: GlTexture, gl: WebGLRenderingContext | WebGL2RenderingContext): void {
    if (texture === this.onCard) return;
    this.onCard = texture;
    const { pixelWidth, pixelHeight } = this;
    const { target, internalFormat, format, type } = texture;
    if (!(gl instanceof WebGL2RenderingContext)) {
      // It knows no strips.
      gl.texImage2D(target, 0, internalFormat, format, type, this.resource as TexImageSource);
      return;
    }
    gl.texImage2D(target, 0, internalFormat, pixelWidth, pixelHeight, 0, format, type, null);
    const arrival = this.fill(texture, gl)
      .catch(() => {
        this.uploadMethodId = 'image';
        this.update();
      })
      .finally(() => {
        if (arrival === this.arrival) this.arrival = undefined;
      });
    this.arrival = arrival;
    this.track(arrival);
  }

  private async fill(card: GlTexture, gl: WebGL2RenderingContext): Promise<void> {
    const { target, texture, format, type } = card;
    const { pixelWidth, pixelHeight, mipLevelCount } = this;
    const bitmap = this.unpacked ?? (await createImageBitmap(this.file));
    const rows = Math.ceil(STRIP / pixelWidth);
    for (let top = 0; top < pixelHeight; top += rows) {
      await nextTask();
      if (card !== this.onCard || gl.isContextLost()) break;
      const isLast = top + rows >= pixelHeight;
      const bound = gl.getParameter(gl.TEXTURE_BINDING_2D);
      gl.bindTexture(target, texture);
      // The coarsest mipmap is still empty.
      gl.texParameteri(target, gl.TEXTURE_BASE_LEVEL, isLast ? 0 : mipLevelCount - 1);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, top);
      const height = Math.min(rows, pixelHeight - top);
      gl.texSubImage2D(target, 0, 0, top, pixelWidth, height, format, type, bitmap);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
      if (isLast) gl.generateMipmap(target);
      gl.bindTexture(target, bound);
    }
    if (bitmap !== this.unpacked) bitmap.close();
  }

  private keep(unpacked: ImageBitmap): void {
    this.unpacked = unpacked;
    this.resource = unpacked;
    setTimeout(async () => {
      if (unpacked === this.unpacked) {
        this.unpacked = undefined;
        if (!this.destroyed) this.resource = this.image;
      }
      await this.arrival;
      unpacked.close();
    }, UNPACKED_MS);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'file' },
  upload: (picture: FilePicture, texture: GlTexture, gl: WebGLRenderer['gl']) => picture.upload(texture, gl),
});
