import { ExtensionType, extensions, type GlTexture, ImageSource, type WebGLRenderer } from '../../pixi.ts';
import { isKeptIn } from '../../pixiInternals.ts';
import { nextTask } from './FrameLoop.ts';

/** In pixels. */
const STRIP_PIXELS = 512 * 1024;
/** For so long a picture stays unpacked for whoever has waited for it. */
const KEEP_DECODED_MS = 5000;
/** The mipmap that a sketch takes the place of. Each has half the width and height of the one before. */
const PREVIEW_MIPMAP_LEVEL = 3;

/**
 * A picture that the browser unpacks beside the game, and that comes to the card in strips, each in a task of its own:
 * whole, an atlas would hold up a cheap phone for some hundred ms. It comes when a frame wants it or before, also after the
 * clean-up has taken it from the card. Until all of it is there, a blurred sketch of it is seen, once there is one.
 */
export class FilePicture extends ImageSource {
  /** Until the card has all of it. */
  private uploading?: Promise<void>;
  private decoded?: ImageBitmap;
  private preview?: ImageBitmap;

  constructor(
    private readonly file: Blob,
    private readonly image: HTMLImageElement,
    decoded: ImageBitmap,
    private readonly track: (work: Promise<unknown>) => void,
  ) {
    // Without mipmaps a picture that is shown small has jagged edges. WebGL 1 makes none for sizes like ours.
    super({ resource: decoded, autoGenerateMipmaps: true });
    this.uploadMethodId = 'file';
    this.keepDecoded(decoded);
  }

  /** Until a frame that shows it has something to show. */
  get untilVisible(): Promise<void> | undefined {
    return this.preview ? undefined : this.uploading;
  }

  /** A pen would wait for a packed picture as the card does. */
  async decode(): Promise<void> {
    if (this.decoded) return;
    const decoded = await createImageBitmap(this.file).catch(() => undefined);
    if (decoded) this.keepDecoded(decoded);
  }

  upload(card: GlTexture, gl: WebGLRenderingContext | WebGL2RenderingContext): void {
    const { pixelWidth, pixelHeight, mipLevelCount, preview } = this;
    const { target, internalFormat, format, type } = card;
    if (!('texStorage2D' in gl)) {
      // WebGL 1 knows no strips. Where it is all there is, the other's class has no name either.
      gl.texImage2D(target, 0, internalFormat, format, type, this.resource as TexImageSource);
      return;
    }
    gl.texStorage2D(target, mipLevelCount, gl.RGBA8, pixelWidth, pixelHeight);
    if (preview) {
      gl.texSubImage2D(target, PREVIEW_MIPMAP_LEVEL, 0, 0, format, type, preview);
      gl.texParameteri(target, gl.TEXTURE_BASE_LEVEL, PREVIEW_MIPMAP_LEVEL);
    }
    // The renderer would make mipmaps of the empty picture.
    this.mipLevelCount = 1;
    const uploading = this.uploadStrips(card, gl, mipLevelCount)
      .catch(() => {
        this.uploadMethodId = 'image';
        this.unload();
      })
      .finally(() => {
        if (uploading === this.uploading) this.uploading = undefined;
      });
    this.uploading = uploading;
    this.track(uploading);
  }

  private async uploadStrips(
    card: GlTexture,
    gl: WebGL2RenderingContext,
    mipLevelCount: number,
  ): Promise<void> {
    const { target, texture, format, type } = card;
    const { pixelWidth, pixelHeight, decoded } = this;
    const picture = decoded ?? (await createImageBitmap(this.file));
    const rows = Math.ceil(STRIP_PIXELS / pixelWidth);
    for (let top = 0; top < pixelHeight; top += rows) {
      await nextTask();
      // Meanwhile the picture may have been unloaded, or the card may have lost everything.
      if (!isKeptIn(card, this) || gl.isContextLost()) break;
      const height = Math.min(rows, pixelHeight - top);
      const bound = gl.getParameter(gl.TEXTURE_BINDING_2D);
      gl.bindTexture(target, texture);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, top);
      gl.texSubImage2D(target, 0, 0, top, pixelWidth, height, format, type, picture);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
      const isWhole = top + height === pixelHeight;
      if (isWhole) {
        gl.texParameteri(target, gl.TEXTURE_BASE_LEVEL, 0);
        gl.generateMipmap(target);
      }
      gl.bindTexture(target, bound);
      if (isWhole) {
        this.mipLevelCount = mipLevelCount;
        // For that the renderer binds it itself, and takes note.
        this.style.update();
      }
    }
    if (!decoded) picture.close();
  }

  private keepDecoded(decoded: ImageBitmap): void {
    this.decoded = decoded;
    this.resource = decoded;
    setTimeout(async () => {
      if (decoded === this.decoded) {
        this.decoded = undefined;
        if (!this.destroyed) this.resource = this.image;
      }
      await this.uploading;
      if (!this.destroyed) this.preview ??= await previewOf(decoded);
      decoded.close();
    }, KEEP_DECODED_MS);
  }
}

function previewOf(picture: ImageBitmap): Promise<ImageBitmap | undefined> {
  const [resizeWidth, resizeHeight] = [picture.width, picture.height].map(
    side => side >> PREVIEW_MIPMAP_LEVEL,
  );
  return createImageBitmap(picture, { resizeWidth, resizeHeight, resizeQuality: 'medium' }).catch(
    () => undefined,
  );
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'file' },
  upload: (picture: FilePicture, texture: GlTexture, gl: WebGLRenderer['gl']) => picture.upload(texture, gl),
});
