import { insist, loader, log, type Point, type Rect } from '../../engine/index.ts';
import type { ImageData, Look, PackageData } from '../package/format.ts';
import { ADDRESS_PREFIX, findPicture } from '../package/packages.ts';
import { sectorOutline } from './Cutout.ts';
import { type PictureShape, PictureView, textureOf } from './PictureView.ts';
import { UIObject } from './UIObject.ts';

/** Priority for the loader: a scene's pictures are loaded before its animations. */
const HIGHEST_PRIORITY = 0;

type ImageLook = Pick<ImageData, 'picture' | 'blocking' | 'flipX' | 'flipY' | 'additive'>;

/** Shows a picture, stretched to the object's size. If the picture had to be loaded first, emits "loaded" when it shows. */
export class Image extends UIObject {
  protected readonly view = new PictureView();
  readonly #packageName: string;
  readonly #look: ImageLook;
  #url = '';
  #color = '#ffffff';
  #awaitedFile: string | undefined;
  #shownShare: number | undefined;

  constructor(pack: PackageData, look: ImageLook) {
    super();
    this.#packageName = pack.name;
    this.#look = look;
    this.displayObject.blocking = look.blocking ?? false;
    this.view.scale.set(look.flipX ? -1 : 1, look.flipY ? -1 : 1);
    if (look.additive) this.view.blendMode = 'add';
    const designed = pack.pictures[look.picture ?? ''];
    if (designed) this.displayObject.setSize(designed.width, designed.height);
  }

  get url(): string {
    return this.#url;
  }

  /**
   * Takes "ui://package/name", a resource path or a web address. An empty value removes the picture. The object keeps its size.
   */
  set url(url: string | null | undefined) {
    if ((url ?? '') === this.#url) return;
    this.#url = url ?? '';
    if (this.#showIfLoaded(this.#url)) return;
    // Show the designed picture while the new one loads. The old picture could belong to another player, because list items are
    // reused.
    this.#showIfLoaded(this.#addressOf(this.#look.picture ?? ''));
    void this.#fetchAndShow(this.#url);
  }

  /** The file that is being loaded for this picture. Undefined if the picture shows already. */
  get awaitedFile(): string | undefined {
    return this.#awaitedFile;
  }

  /** Tint of the picture. White leaves its colours unchanged. */
  get color(): string {
    return this.#color;
  }

  set color(color: string) {
    this.#color = color;
    this.view.tint = color;
  }

  /** Shows only this share of the picture (0 to 1), uncovered clockwise from the top. */
  set sweep(share: number) {
    const isFirst = this.#shownShare === undefined;
    this.#shownShare = share;
    if (isFirst && !this.#awaitedFile) this.#showIfLoaded(this.#url);
    else this.onResize();
  }

  override applyLook(look: Look): void {
    super.applyLook(look);
    if (look.color !== undefined) this.color = look.color;
    if (look.picture !== undefined) this.url = this.#addressOf(look.picture);
  }

  override currentLook(named: Look): Look {
    return { ...super.currentLook(named), color: this.color, picture: this.url };
  }

  /** Returns the box that the picture fills. The picture's margin lies outside this box. */
  protected pictureBox(_shape: PictureShape): Rect {
    return { x: 0, y: 0, width: this.width, height: this.height };
  }

  /**
   * Returns the outline of the picture's visible part, or undefined if all of it is visible. An outline must always have the
   * same number of points, because `view.show` reserves space for them.
   */
  protected outline(): Point[] | undefined {
    const { width, height } = this;
    return this.#shownShare === undefined
      ? undefined
      : sectorOutline({ x: 0, y: 0, width, height }, this.#shownShare);
  }

  protected override onResize(): void {
    const { view } = this;
    if (!view.shape) return;
    const { x, y, width, height } = this.pictureBox(view.shape);
    view.fitInto(x, y, width, height, this.outline());
    view.position.set(this.#look.flipX ? this.width : 0, this.#look.flipY ? this.height : 0);
  }

  #addressOf(picture: string): string {
    return !picture || picture.includes('/') ? picture : `${ADDRESS_PREFIX}${this.#packageName}/${picture}`;
  }

  /** Returns false if the picture must be loaded first. */
  #showIfLoaded(url: string): boolean {
    this.view.clear();
    this.#awaitedFile = undefined;
    if (!url) return true;
    const inPackage = url.startsWith(ADDRESS_PREFIX);
    const picture = inPackage ? findPicture(url) : undefined;
    if (inPackage && !picture) {
      log.warn(`There is no picture "${url}"`);
      return true;
    }
    const texture = picture ? textureOf(picture) : loader.getImage(url);
    if (!texture) return false;
    const { width, height } = texture;
    this.view.show(texture, picture ?? { width, height, scale: 1, margin: 0 }, this.outline()?.length);
    if (!this.view.parent) this.displayObject.addChildAt(this.view, 0);
    this.onResize();
    return true;
  }

  async #fetchAndShow(url: string): Promise<void> {
    const file = url.startsWith(ADDRESS_PREFIX) ? findPicture(url)!.atlas : url;
    this.#awaitedFile = file;
    const isWanted = () => url === this.#url && !this.displayObject.destroyed;
    const arrived = await insist(
      () => loader.image(file, HIGHEST_PRIORITY),
      isWanted,
      () => this.displayObject.shown,
    );
    if (!arrived) return;
    this.#showIfLoaded(url);
    this.displayObject.emit('loaded');
  }
}
