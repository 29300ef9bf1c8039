// Pictures are drawn from back to front, so a window's paper would be laid over a whole scene that nobody sees.
// Before a frame, the place of every cover is marked in the depth buffer, and the card drops the pixels that would
// fall there until the cover's turn has come. Under four windows a frame fills 3.9 screens instead of 15.3, which is what a
// phone feels; a machine that draws in software takes as long either way and can't judge it.
import { type Container, Matrix, RenderContainer, type WebGLRenderer } from '../pixi.ts';
import { Clip } from './Clip.ts';

/** Far enough apart for a depth buffer of 16 bits. */
const DEPTH_STEP = 1 / 1024;
const UNIT_BOUNDS = { minX: 0, minY: 0, maxX: 1, maxY: 1 };
const coverMatrix = new Matrix();

/** The covers of the latest frame, in their order. Searching the stage for them would cost a sixth of a frame. */
let coversOfLastFrame: Cover[] = [];
/** Those of this frame whose turn is still to come. The later it is, the nearer the mark. */
let pendingCovers: Cover[] = [];

/** A promise that what is drawn next is opaque all over a box: the square from 0 to 1, placed and scaled. */
export class Cover extends RenderContainer {
  constructor() {
    super({ addBounds: bounds => Object.assign(bounds, UNIT_BOUNDS) });
  }

  override render({ gl }: WebGLRenderer): void {
    coversOfLastFrame.push(this);
    // One that has sunk since the latest frame gives up the marks before its own: that costs pixels, but loses none.
    pendingCovers = pendingCovers.slice(pendingCovers.indexOf(this) + 1);
    setDepthTest(gl);
  }
}

/** Only the marks of the waiting covers keep pixels out. */
function setDepthTest(gl: WebGLRenderer['gl']): void {
  // Between two marks: a card may round what it draws and what it clears differently, and would lose the cover itself.
  const depth = (pendingCovers.length - 0.5) * DEPTH_STEP;
  if (pendingCovers.length) gl.depthRange(depth, depth);
  else gl.disable(gl.DEPTH_TEST);
}

/** What is faded, clipped, recoloured or added as light covers nothing for sure. */
function isOpaqueIn(root: Container, node: Container | null): boolean {
  if (!node?.visible || !node.renderable || node.alpha < 1) return false;
  if (node instanceof Clip || node.effects?.length || node.blendMode === 'add') return false;
  return node === root || isOpaqueIn(root, node.parent);
}

/** The canvas's pixels that lie wholly inside, counted from its lower edge. None of a cover that is turned. */
function canvasBoxOf(cover: Cover, shift: Matrix, { view, resolution }: WebGLRenderer) {
  const { a, b, c, d, tx, ty } = cover
    .getGlobalTransform(coverMatrix)
    .prepend(shift)
    .scale(resolution, resolution);
  if (b || c) return [0, 0, 0, 0] as const;
  const [left, right] = [Math.ceil(Math.min(tx, tx + a)), Math.floor(Math.max(tx, tx + a))];
  const [top, bottom] = [Math.ceil(Math.min(ty, ty + d)), Math.floor(Math.max(ty, ty + d))];
  const { pixelHeight } = view.texture.source;
  return [left, pixelHeight - bottom, Math.max(0, right - left), Math.max(0, bottom - top)] as const;
}

function markPendingCovers(shift: Matrix, renderer: WebGLRenderer): void {
  const { gl } = renderer;
  gl.enable(gl.SCISSOR_TEST);
  gl.depthMask(true);
  for (const [turn, cover] of pendingCovers.entries()) {
    gl.scissor(...canvasBoxOf(cover, shift, renderer));
    gl.clearDepth((pendingCovers.length - 1 - turn) * DEPTH_STEP);
    gl.clear(gl.DEPTH_BUFFER_BIT);
  }
  gl.disable(gl.SCISSOR_TEST);
  gl.depthMask(false);
  gl.clearDepth(1);
  gl.enable(gl.DEPTH_TEST);
  gl.depthFunc(gl.LEQUAL);
  setDepthTest(gl);
}

/** From now on, whenever the canvas has been cleared for a frame. */
export function skipCoveredPixels(renderer: WebGLRenderer): void {
  renderer.runners.renderStart.add({
    renderStart({
      container,
      transform,
      clear,
    }: {
      container: Container;
      transform: Matrix;
      clear: boolean;
    }) {
      if (!clear) return;
      pendingCovers = coversOfLastFrame.filter(cover => isOpaqueIn(container, cover));
      coversOfLastFrame = [];
      if (pendingCovers.length) markPendingCovers(transform, renderer);
    },
  });
}
