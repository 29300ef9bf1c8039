import type { Sides } from '../../src/ui/package/format.ts';
import { type Drawing, drawAt } from './kit/icons.ts';
import { shadow } from './kit/soft.ts';

/** A picture that UI packages can show by its name. It is drawn only when its atlas is made. */
export interface Picture {
  name: string;
  /** Size without the margin, in px of a stage 720 px wide. */
  width: number;
  height: number;
  /** Space on each side for the picture's shadow, in px. */
  margin: number;
  /** Resolution: px in the atlas for each px on the stage. */
  scale: number;
  /** Returns the picture without its margin, as a finished PNG or as SVG with the top left corner at 0 0. */
  draw: (width: number, height: number) => string | Promise<Buffer>;
  /**
   * Widths of the edges that keep their size when the picture is stretched. If `top` and `bottom` are 0, the whole picture is
   * first scaled to the new height.
   */
  slice?: Sides;
  /** The picture is opaque from this many px inside its edge. The game doesn't draw anything beneath that area. */
  solid?: number;
}

type Draw = Picture['draw'];
/** One px in the atlas for each px on a screen 1080 px wide. */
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

/** Declares a picture that can be stretched in both directions. Its edges keep their size. */
export const nineSlice = (name: string, edge: number, draw: Draw, margin = 20, bottom = edge): Picture => ({
  ...whole(name, edge * 2 + STRETCHABLE_PX, edge + bottom + STRETCHABLE_PX, draw, margin),
  slice: { left: edge, right: edge, top: edge, bottom },
});

/** Declares a picture that can be stretched in width. Its left and right ends scale with the height. */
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

/** Declares a square picture with a soft shadow, which sets it off from landscapes and pale discs. */
export const squareWithShadow = (name: string, size: number, what: Drawing): Picture =>
  whole(
    name,
    size,
    size,
    side => shadow(drawAt(what, 0, 0, side), { down: side / 32, spread: side / 40, alpha: 0.26 }),
    Math.ceil(size / 20) * 2,
  );

/** Changes a picture's resolution. Large soft pictures need less, and pictures that are shown enlarged need more. */
export const atScale = (scale: number, picture: Picture): Picture => ({ ...picture, scale });

/**
 * Marks a picture as opaque from `inset` px inside its edge, so that nothing is drawn beneath it. Use this only for large
 * pictures, because it costs a draw call.
 */
export const opaqueInside = (inset: number, picture: Picture): Picture => ({ ...picture, solid: inset });
