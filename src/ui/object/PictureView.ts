import { loader } from '../../engine/index.ts';
import { Container, NineSliceSprite, Rectangle, Sprite, Texture } from '../../engine/pixi.ts';
import type { PictureData, Sides } from '../package/format.ts';

/** What it takes to draw a picture, from a package or not. */
export type PictureShape = Pick<PictureData, 'scale' | 'width' | 'height' | 'margin' | 'slice'>;

const textures = new WeakMap<PictureData, Texture>();

/** Undefined while its atlas is not loaded. */
export function textureOf(picture: PictureData): Texture | undefined {
  const source = loader.getImage(picture.atlas)?.source;
  if (!source) return undefined;
  if (textures.get(picture)?.source !== source) {
    textures.set(picture, new Texture({ source, frame: new Rectangle(...picture.frame) }));
  }
  return textures.get(picture);
}

/** Draws a picture's body into a box, with its margin hanging over and its slices unpulled. */
export class PictureView extends Container {
  #sprite: Sprite | NineSliceSprite | undefined;
  #shape: PictureShape | undefined;

  get shape(): PictureShape | undefined {
    return this.#shape;
  }

  clear(): void {
    this.#sprite?.destroy();
    this.#sprite = undefined;
    this.#shape = undefined;
  }

  show(texture: Texture, shape: PictureShape): void {
    this.clear();
    this.#shape = shape;
    this.#sprite = this.addChild(
      shape.slice ? slicedSprite(texture, shape, shape.slice) : new Sprite(texture),
    );
  }

  fitInto(x: number, y: number, width: number, height: number): void {
    const [sprite, shape] = [this.#sprite, this.#shape];
    if (!sprite || !shape) return;
    sprite.visible = width > 0 && height > 0;
    if (!sprite.visible) return;
    const { margin, scale, slice } = shape;
    const [across, down] = slice
      ? cornerScale(shape, slice, width, height)
      : [width / shape.width, height / shape.height];
    const drawnHeight = slice && (slice.top || slice.bottom) ? height : shape.height * down;
    sprite.scale.set(across / scale, down / scale);
    sprite.position.set(x - margin * across, y + (height - drawnHeight) / 2 - margin * down);
    if (slice)
      sprite.setSize((width / across + 2 * margin) * scale, (drawnHeight / down + 2 * margin) * scale);
  }
}

function slicedSprite(texture: Texture, { margin, scale }: PictureShape, slice: Sides): NineSliceSprite {
  const border = (side: number) => (side + margin) * scale;
  return new NineSliceSprite({
    texture,
    leftWidth: border(slice.left),
    rightWidth: border(slice.right),
    topHeight: border(slice.top),
    bottomHeight: border(slice.bottom),
  });
}

/** By how much the corners of a sliced picture are scaled, across and down. */
function cornerScale(shape: PictureShape, slice: Sides, width: number, height: number): [number, number] {
  const fitsAcross = width / (slice.left + slice.right);
  if (slice.top || slice.bottom) {
    const scale = Math.min(1, fitsAcross, height / (slice.top + slice.bottom));
    return [scale, scale];
  }
  // A bar's fill near 0 becomes a shrinking bead, not a sliver that pokes out of its track.
  const down = (fitsAcross < height / shape.height ? Math.min(height, width) : height) / shape.height;
  return [Math.min(down, fitsAcross), down];
}
