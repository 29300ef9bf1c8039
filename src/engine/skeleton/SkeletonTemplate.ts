import { unpackJson } from '../codec/zip.ts';
import { loader } from '../load/loader.ts';
import type { Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import { type Armature, readArmatures } from './armature.ts';

/** The template of each file, by the file's bytes. When the loader releases the file, its template is freed, too. */
const parsed = new WeakMap<Uint8Array, SkeletonTemplate>();

/** A parsed ".sk" file with its picture. Any number of skeletons can be created from it: `new Skeleton(template)`. */
export class SkeletonTemplate {
  readonly armatures: Armature[];

  private constructor(
    readonly url: string,
    bytes: Uint8Array,
    private readonly picture: Texture,
  ) {
    try {
      this.armatures = readArmatures(unpackJson(bytes), picture);
    } catch (error) {
      throw new Error(`Cannot play "${url}": ${(error as Error).message}`);
    }
  }

  /**
   * Loads a skeleton file and its picture. Resolves when the next frame can draw them. Rejects if one of the two files is
   * missing or can't be used.
   */
  static async load(url: string): Promise<SkeletonTemplate> {
    const template = await SkeletonTemplate.loadWithoutUpload(url);
    await template.uploadPicture();
    return template;
  }

  /** Loads a skeleton file and its picture, but doesn't copy the picture to the graphics card. Enough for silhouettes. */
  static async loadWithoutUpload(url: string): Promise<SkeletonTemplate> {
    const [picture] = await Promise.all([
      loader.imageWithoutUpload(url.replace(/\.sk$/, '.png')),
      loader.bytes(url),
    ]);
    return loader.read(url, bytes => {
      const template = parsed.get(bytes) ?? new SkeletonTemplate(url, bytes, picture);
      parsed.set(bytes, template);
      return template;
    });
  }

  async uploadPicture(): Promise<void> {
    await platform().surface?.uploadPicture(this.picture.source);
  }

  /** Decodes the picture, so that silhouettes can be painted from it without delay. */
  async decodePicture(): Promise<void> {
    await platform().surface?.decodePicture(this.picture.source);
  }
}
