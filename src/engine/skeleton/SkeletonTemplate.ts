import { unpackJson } from '../codec/zip.ts';
import { loader } from '../load/loader.ts';
import type { Texture } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import { type Armature, readArmatures } from './armature.ts';

/** By the bytes in the loader's cache, so that releasing a file lets its template go too. */
const parsed = new WeakMap<Uint8Array, SkeletonTemplate>();

/** A parsed ".sk" file with its picture. Any number of players are built from it: `new Skeleton(template)`. */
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

  /** Resolves when a frame can show it at once. Rejects when one of the two files is missing or cannot be played. */
  static async load(url: string): Promise<SkeletonTemplate> {
    const template = await SkeletonTemplate.loadWithoutUpload(url);
    await template.uploadPicture();
    return template;
  }

  /** For who may only paint with it. */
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

  /** To the graphics card. */
  async uploadPicture(): Promise<void> {
    await platform().surface?.uploadPicture(this.picture.source);
  }

  /** For silhouettes, which are painted. */
  async decodePicture(): Promise<void> {
    await platform().surface?.decodePicture(this.picture.source);
  }
}
