// Pictures are drawn from back to front, so a window's paper would be laid over a whole scene that nobody sees.
// Before a frame, the place of every cover is marked in the depth buffer, and the card drops the pixels that would
// fall there until the cover's turn has come.
import { type Container, Matrix, RenderContainer, type WebGLRenderer } from '../pixi.ts';

/** Far enough apart for a depth buffer of 16 bits. */
const DEPTH_STEP = 1 / 1024;
const UNIT = { minX: 0, minY: 0, maxX: 1, maxY: 1 };
const place = new Matrix();

/** A promise that what is drawn next is opaque all over a box: the square from 0 to 1, placed and scaled. */
export class Cover extends RenderContainer {
  /** Of its mark in this frame. The later its turn, the nearer; the last one has 0. */
  depth?: number;

  constructor() {
    super({ addBounds: bounds => Object.assign(bounds, UNIT) });
  }

  override render({ gl }: WebGLRenderer): void {
    if (this.depth === 0) gl.disable(gl.DEPTH_TEST);
    else if (this.depth) gl.depthRange(this.depth, this.depth);
    this.depth = undefined;
  }
}

/** In the order of drawing. What is faded, clipped, recoloured or added as light covers nothing for sure. */
function coversIn(node: Container, found: Cover[] = []): Cover[] {
  if (!node.visible || !node.renderable || node.alpha < 1) return found;
  if (node.effects?.length || node.blendMode === 'add') return found;
  if (node instanceof Cover) found.push(node);
  if (node.sortableChildren) node.sortChildren();
  for (const child of node.children) coversIn(child, found);
  return found;
}

/** The canvas's pixels that lie wholly inside, counted from its lower edge. None of a cover that is turned. */
function pixelsOf(cover: Cover, shift: Matrix, { view, resolution }: WebGLRenderer) {
  const { a, b, c, d, tx, ty } = cover.getGlobalTransform(place).prepend(shift).scale(resolution, resolution);
  if (b || c) return [0, 0, 0, 0] as const;
  const [left, right] = [Math.ceil(Math.min(tx, tx + a)), Math.floor(Math.max(tx, tx + a))];
  const [top, bottom] = [Math.ceil(Math.min(ty, ty + d)), Math.floor(Math.max(ty, ty + d))];
  const { pixelHeight } = view.texture.source;
  return [left, pixelHeight - bottom, Math.max(0, right - left), Math.max(0, bottom - top)] as const;
}

function mark(covers: Cover[], shift: Matrix, renderer: WebGLRenderer): void {
  const { gl } = renderer;
  gl.enable(gl.SCISSOR_TEST);
  gl.depthMask(true);
  for (const [turn, cover] of covers.entries()) {
    cover.depth = (covers.length - 1 - turn) * DEPTH_STEP;
    gl.scissor(...pixelsOf(cover, shift, renderer));
    gl.clearDepth(cover.depth);
    gl.clear(gl.DEPTH_BUFFER_BIT);
  }
  gl.disable(gl.SCISSOR_TEST);
  gl.depthMask(false);
  gl.clearDepth(1);
  gl.enable(gl.DEPTH_TEST);
  gl.depthFunc(gl.LEQUAL);
  gl.depthRange(covers.length * DEPTH_STEP, covers.length * DEPTH_STEP);
}

/** From now on, in every frame, right after the canvas is cleared. */
export function spareWhatIsCovered(renderer: WebGLRenderer): void {
  renderer.runners.renderStart.add({
    renderStart({ container, transform }: { container: Container; transform: Matrix }) {
      const covers = coversIn(container);
      if (covers.length) mark(covers, transform, renderer);
    },
  });
}
