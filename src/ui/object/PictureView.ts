import { Cover, loader, type Point, textures } from '../../engine/index.ts';
import { Container, NineSliceSprite, Sprite, type Texture } from '../../engine/pixi.ts';
import type { PictureData, Sides } from '../package/format.ts';
import { Cutout } from './Cutout.ts';

/** The sizes that are needed to draw a picture, which comes from a UI package or from a file of its own. */
export type PictureShape = Pick<PictureData, 'scale' | 'width' | 'height' | 'margin' | 'slice' | 'solid'>;

const cutTextures = new WeakMap<PictureData, Texture>();

/** Returns the part of the atlas that contains the picture. Caches this part until the atlas is loaded again. */
export function textureOf(picture: PictureData): Texture | undefined {
  const atlas = loader.getImage(picture.atlas);
  if (!atlas) return undefined;
  if (cutTextures.get(picture)?.source !== atlas.source) {
    const [x, y, width, height] = picture.frame;
    cutTextures.set(picture, textures.cut(atlas, { x, y, width, height }));
  }
  return cutTextures.get(picture);
}

/**
 * Draws a picture into a box. The picture's margin (room for its shadow) lies outside the box. The borders of a sliced picture
 * aren't stretched.
 */
export class PictureView extends Container {
  #sprite: Sprite | NineSliceSprite | Cutout | undefined;
  #cover: Cover | undefined;
  #shape: PictureShape | undefined;

  get shape(): PictureShape | undefined {
    return this.#shape;
  }

  clear(): void {
    this.#sprite?.destroy();
    this.#cover?.destroy();
    this.#sprite = undefined;
    this.#cover = undefined;
    this.#shape = undefined;
  }

  /** `corners` is the number of points of the outline that `fitInto` gets later. 0 means no outline. */
  show(texture: Texture, shape: PictureShape, corners = 0): void {
    this.clear();
    this.#shape = shape;
    if (shape.solid !== undefined && !corners) this.#cover = this.addChild(new Cover());
    if (corners) this.#sprite = this.addChild(new Cutout(texture, corners));
    else this.#sprite = this.addChild(shape.slice ? new NineSliceSprite({ texture }) : new Sprite(texture));
  }

  /** Stretches the picture to this box. With an `outline`, shows only the part inside it. */
  fitInto(x: number, y: number, width: number, height: number, outline?: Point[]): void {
    const [sprite, shape] = [this.#sprite, this.#shape];
    if (!sprite || !shape) return;
    sprite.visible = width > 0 && height > 0;
    this.#cover?.scale.set(0);
    if (!sprite.visible) return;
    const { margin, scale, slice, solid = 0 } = shape;
    const [across, down] = slice
      ? cornerScale(shape, slice, width, height)
      : [width / shape.width, height / shape.height];
    const drawnHeight = slice && (slice.top || slice.bottom) ? height : shape.height * down;
    const top = y + (height - drawnHeight) / 2;
    sprite.scale.set(across / scale, down / scale);
    sprite.position.set(x - margin * across, top - margin * down);
    this.#cover?.position.set(x + solid * across, top + solid * down);
    this.#cover?.scale.set(width - 2 * solid * across, drawnHeight - 2 * solid * down);
    if (slice && sprite instanceof NineSliceSprite)
      stretchSlices(sprite, shape, slice, width / across, drawnHeight / down);
    if (outline && sprite instanceof Cutout) {
      const [fullWidth, fullHeight] = [shape.width + 2 * margin, shape.height + 2 * margin];
      sprite.setVisibleOutline(
        outline.map(point => ({
          x: (point.x - sprite.x) / (fullWidth * across),
          y: (point.y - sprite.y) / (fullHeight * down),
        })),
      );
    }
  }
}

/** Stretches only the middle of the picture. The borders (`slice`) keep their size. */
function stretchSlices(
  sprite: NineSliceSprite,
  shape: PictureShape,
  slice: Sides,
  width: number,
  height: number,
): void {
  const { margin, scale } = shape;
  const borders = (before: number, after: number, own: number, wanted: number) => {
    const middle = Math.max(0, wanted - before - after);
    // If less than half of the middle's length is left, drop the middle and let the borders fill the gap. Otherwise, the
    // renderer would draw the middle as a blurred streak.
    const taken = middle < (own - before - after) / 2 ? middle / 2 : 0;
    return [before, after].map(side => (side + margin + taken) * scale);
  };
  [sprite.leftWidth, sprite.rightWidth] = borders(slice.left, slice.right, shape.width, width);
  [sprite.topHeight, sprite.bottomHeight] = borders(slice.top, slice.bottom, shape.height, height);
  sprite.setSize((width + 2 * margin) * scale, (height + 2 * margin) * scale);
}

function cornerScale(shape: PictureShape, slice: Sides, width: number, height: number): [number, number] {
  const fitsAcross = width / (slice.left + slice.right);
  if (slice.top || slice.bottom) {
    const scale = Math.min(1, fitsAcross, height / (slice.top + slice.bottom));
    return [scale, scale];
  }
  // If the picture is too narrow for its borders, also make it lower. Otherwise, the fill of a nearly empty progress bar would
  // stick out of the bar's rounded end.
  const down = (fitsAcross < height / shape.height ? Math.min(height, width) : height) / shape.height;
  return [Math.min(down, fitsAcross), down];
}
