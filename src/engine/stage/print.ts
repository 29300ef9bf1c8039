import { Texture } from '../pixi.ts';
import type { Pen, Surface } from '../platform/Platform.ts';
import { type Print, SharedPage, SharedPages } from './SharedPage.ts';

/** Takes the pixels' upper left corner on the canvas. */
type Paint = (pen: Pen, x: number, y: number) => void;

/** Around the pixels, so that the neighbours don't shine in where they are shown between two screen pixels. */
const BORDER = 1;

const pages = new SharedPages(BORDER);
paintShapesFromHere();
/** Phones count canvases against a limit of their own, so all share one. */
let canvas: Pen | undefined;

/** Paints on the shared canvas, and keeps the outcome in a texture that mostly is a part of a larger one. */
export function print(surface: Surface, width: number, height: number, paint: Paint): Print {
  const [fullWidth, fullHeight] = [width + 2 * BORDER, height + 2 * BORDER];
  if (Math.max(fullWidth, fullHeight) > SharedPage.size) return printApart(surface, width, height, paint);
  canvas ??= surface.createCanvas(SharedPage.size, SharedPage.size).pen;
  canvas.setTransform(1, 0, 0, 1, 0, 0);
  canvas.clearRect(0, 0, fullWidth, fullHeight);
  paint(canvas, BORDER, BORDER);
  // Some hosts can't copy a canvas to the card, and none can copy a part of one with WebGL 1.
  const pixels = new Uint8Array(canvas.getImageData(0, 0, fullWidth, fullHeight).data.buffer);
  return pages.add(fullWidth, fullHeight, pixels)!;
}

/** What is too large for a page has a canvas of its own. */
function printApart(surface: Surface, width: number, height: number, paint: Paint): Print {
  const { pen, source } = surface.createCanvas(width, height);
  paint(pen, 0, 0);
  source.update();
  const texture = new Texture({ source });
  return { texture, giveBack: () => texture.destroy(true) };
}

/** Plain shapes show the corner of a white texture. The renderer's own would be one more on many a screen. */
function paintShapesFromHere(): void {
  const side = 1 + 2 * BORDER;
  const corner = pages.add(side, side, new Uint8Array(4 * side * side).fill(255))!.texture;
  const white: Texture = Texture.WHITE;
  white.source = corner.source;
  white.frame.copyFrom(corner.frame);
  white.updateUvs();
}
