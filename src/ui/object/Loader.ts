/*
 * Places a picture of any size in the object's box and hands `Image` that box and, if needed, an
 * outline that cuts the picture.
 */
import type { Point, Rect } from '../../engine/index.ts';
import type { LoaderData, PackageData } from '../package/format.ts';
import { roundedOutline } from './Cutout.ts';
import { Image } from './Image.ts';
import type { PictureShape } from './PictureView.ts';

/** Shows a picture that the game chooses at run time. `fit` decides how a picture of another size fills the object. */
export class Loader extends Image {
  readonly #fit: NonNullable<LoaderData['fit']>;
  readonly #radius: number;

  constructor(pack: PackageData, data: LoaderData) {
    super(pack, data);
    this.#fit = data.fit ?? 'contain';
    this.#radius = data.radius ?? 0;
  }

  protected override pictureBox(shape: PictureShape): Rect {
    if (this.#fit === 'fill') return super.pictureBox(shape);
    const scales = [this.width / shape.width, this.height / shape.height];
    // A picture of 200 x 100 px in a box of 40 x 40 px has scales 0.2 and 0.4: `contain` gives 40
    // x 20 px, `cover` 80 x 40 px.
    const scale = { contain: Math.min(...scales), cover: Math.max(...scales), none: 1 }[this.#fit];
    const [width, height] = [shape.width * scale, shape.height * scale];
    return { x: (this.width - width) / 2, y: (this.height - height) / 2, width, height };
  }

  protected override outline(): Point[] | undefined {
    // With `cover`, the picture can stick out of the object, so it's cut even without a radius.
    const isCut = this.#radius || this.#fit === 'cover';
    return isCut ? roundedOutline(this.width, this.height, this.#radius) : undefined;
  }
}
