import type { Sides } from '../../src/ui/package/format.ts';
import { type Drawing, drawAt } from './kit/icons.ts';
import { shadow } from './kit/soft.ts';

/** What a package can show by name. Declaring one draws nothing. */
export interface Picture {
  name: string;
  /** Of the body, in px of a stage 720 wide. */
  width: number;
  height: number;
  /** Room around the body for its shadow. */
  margin: number;
  /** px of the atlas for one px of the stage. */
  scale: number;
  /** SVG of the body with its corner at 0 0, or a finished PNG of it. */
  draw: (width: number, height: number) => string | Promise<Buffer>;
  /** px of the body that must not be pulled. Without top and bottom it is first scaled to the wanted height. */
  slice?: Sides;
  /** From so many px inside the body's edge on it is opaque. */
  solid?: number;
}

type Draw = Picture['draw'];
/** One px of the atlas for each px of a phone that is 1080 wide. */
const DEFAULT_SCALE = 1.5;
const STRETCHABLE_PX = 32;

export const whole = (name: string, width: number, height: number, draw: Draw, margin = 12): Picture => ({
  name,
  width,
  height,
  margin,
  scale: DEFAULT_SCALE,
  draw,
});

/** Can be stretched in both directions. */
export const nineSlice = (name: string, edge: number, draw: Draw, margin = 20, bottom = edge): Picture => ({
  ...whole(name, edge * 2 + STRETCHABLE_PX, edge + bottom + STRETCHABLE_PX, draw, margin),
  slice: { left: edge, right: edge, top: edge, bottom },
});

/** Grows with its height and can be stretched in width. */
export const threeSlice = (
  name: string,
  height: number,
  left: number,
  draw: Draw,
  right = left,
): Picture => ({
  ...whole(name, left + right + STRETCHABLE_PX, height, draw, 20),
  slice: { left, right, top: 0, bottom: 0 },
});

export const square = (name: string, size: number, what: Drawing): Picture =>
  whole(name, size, size, side => drawAt(what, 0, 0, side));

/** A square picture with a soft shadow, so that it stands out on a pearl or a landscape. */
export const squareWithShadow = (name: string, size: number, what: Drawing): Picture =>
  whole(
    name,
    size,
    size,
    side => shadow(drawAt(what, 0, 0, side), { down: side / 32, spread: side / 40, alpha: 0.26 }),
    Math.ceil(size / 20) * 2,
  );

/** Coarser for what is large and soft, finer for what is shown larger than its size. */
export const atScale = (scale: number, picture: Picture): Picture => ({ ...picture, scale });

/** What lies beneath is not drawn, from `inset` px inside its edge on. For large pictures only: it costs a draw call. */
export const opaqueInside = (inset: number, picture: Picture): Picture => ({ ...picture, solid: inset });
