import { ExtensionType, extensions, type GlTexture, ImageSource, type WebGLRenderer } from '../../pixi.ts';
import { isKeptIn } from '../../pixiInternals.ts';
import { nextTask } from './FrameLoop.ts';

/** How many pixels are copied to the graphics card at once. More would block a cheap phone for too long. */
const STRIP_PIXELS = 512 * 1024;
/** How long a decoded picture stays in memory. Until then, it can be used without decoding it again. */
const KEEP_DECODED_MS = 5000;
/** The preview is stored as this mipmap level. Each level has half the width and height of the one before. */
const PREVIEW_MIPMAP_LEVEL = 3;

/**
 * A picture that doesn't block the game while it loads. It is decoded in the background, and then copied to the graphics card
 * in strips.
 *
 * If the picture was removed from the graphics card and is needed again, a blurred preview is shown until the copy is complete.
 */
export class FilePicture extends ImageSource {
  /** Pending until the whole picture is on the graphics card. */
  private uploading?: Promise<void>;
  private decoded?: ImageBitmap;
  private preview?: ImageBitmap;

  constructor(
    private readonly file: Blob,
    private readonly image: HTMLImageElement,
    decoded: ImageBitmap,
    private readonly track: (work: Promise<unknown>) => void,
  ) {
    // Create mipmaps. Otherwise pictures would have jagged edges when they are shown small.
    super({ resource: decoded, autoGenerateMipmaps: true });
    this.uploadMethodId = 'file';
    this.keepDecodedBriefly(decoded);
  }

  /** Resolves when the picture can be drawn. Undefined if the picture or its preview can be drawn already. */
  get untilDrawable(): Promise<void> | undefined {
    return this.preview ? undefined : this.uploading;
  }

  /**
   * Decodes the picture in the background. Call this before painting the picture onto a canvas, because painting an undecoded
   * picture blocks the game.
   */
  async decode(): Promise<void> {
    if (this.decoded) return;
    const decoded = await createImageBitmap(this.file).catch(() => undefined);
    if (decoded) this.keepDecodedBriefly(decoded);
  }

  upload(card: GlTexture, gl: WebGLRenderingContext | WebGL2RenderingContext): void {
    const { pixelWidth, pixelHeight, mipLevelCount, preview } = this;
    const { target, internalFormat, format, type } = card;
    if (!('texStorage2D' in gl)) {
      // WebGL 1 can't copy a part of a picture, so copy the whole picture at once.
      gl.texImage2D(target, 0, internalFormat, format, type, this.resource as TexImageSource);
      return;
    }
    gl.texStorage2D(target, mipLevelCount, gl.RGBA8, pixelWidth, pixelHeight);
    if (preview) {
      gl.texSubImage2D(target, PREVIEW_MIPMAP_LEVEL, 0, 0, format, type, preview);
      gl.texParameteri(target, gl.TEXTURE_BASE_LEVEL, PREVIEW_MIPMAP_LEVEL);
    }
    // Keep PixiJS from creating mipmaps now, because the texture is still empty.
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
      // Stop if the picture has been removed meanwhile, or if the graphics card has lost its data.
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
        // Make PixiJS apply the texture's settings again, because the texture has mipmaps now.
        this.style.update();
      }
    }
    if (!decoded) picture.close();
  }

  private keepDecodedBriefly(decoded: ImageBitmap): void {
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
