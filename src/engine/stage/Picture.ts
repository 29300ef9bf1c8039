import { loader } from '../load/loader.ts';
import { NineSliceSprite, Sprite, Texture } from '../pixi.ts';
import { Node } from './Node.ts';

/** The borders of a picture that keep their size when it is stretched. */
export interface Slice {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Shows a texture, stretched to the node's size. If no size is set, the node is as large as its texture. */
export class Picture extends Node {
  private readonly sprite: Sprite | NineSliceSprite;
  private sized = false;
  private wantedUrl = '';

  constructor(texture: Texture | null = null, slice?: Slice) {
    super();
    this.blocking = true;
    this.sprite = this.addChild(slice ? slicedSprite(slice) : new Sprite());
    this.texture = texture;
  }

  get texture(): Texture | null {
    return this.sprite.texture === Texture.EMPTY ? null : this.sprite.texture;
  }

  set texture(texture: Texture | null) {
    this.wantedUrl = '';
    this.sprite.texture = texture ?? Texture.EMPTY;
    this.sprite.visible = texture !== null;
    if (!this.sized) super.setSize(texture?.width ?? 0, texture?.height ?? 0);
    this.onResize();
  }

  override setSize(width: number, height = width): void {
    this.sized = true;
    super.setSize(width, height);
  }

  /** Loads and shows a picture. If called several times, shows only the last one. If loading fails, the old picture remains. */
  load(url: string, loaded?: () => void): void {
    this.wantedUrl = url;
    const show = (texture: Texture) => {
      if (this.destroyed || this.wantedUrl !== url) return;
      this.texture = texture;
      loaded?.();
    };
    loader.image(url).then(show, () => {});
  }

  protected override onResize(): void {
    if (this.destroyed) return;
    this.sprite.setSize(Math.max(this.width, 0), Math.max(this.height, 0));
  }
}

function slicedSprite({ left, top, right, bottom }: Slice): NineSliceSprite {
  return new NineSliceSprite({
    texture: Texture.EMPTY,
    leftWidth: left,
    topHeight: top,
    rightWidth: right,
    bottomHeight: bottom,
  });
}
