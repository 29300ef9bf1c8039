// Skips the drawing of pixels that an opaque picture will cover anyway, such as the scene behind a large window. Before each
// frame, the area of every cover is marked in the depth buffer. The graphics card then skips all pixels in this area until the
// covering picture is drawn.
import { type Container, Matrix, RenderContainer, type WebGLRenderer } from '../pixi.ts';
import { Clip } from './Clip.ts';

/** The distance between the depths of two covers. It is large enough for a depth buffer with 16 bits. */
const DEPTH_STEP = 1 / 1024;
const UNIT_BOUNDS = { minX: 0, minY: 0, maxX: 1, maxY: 1 };
const coverMatrix = new Matrix();

/**
 * The covers of the last frame, in drawing order. The next frame uses this list, because searching the whole stage for covers
 * takes too long.
 */
let coversOfLastFrame: Cover[] = [];
/** Covers that will still be drawn in this frame. Each has its own depth: the later it is drawn, the nearer to the viewer. */
let pendingCovers: Cover[] = [];

/**
 * Add this node as the sibling right behind an opaque picture. The node tells the renderer that the picture hides everything
 * behind it. Its area is the square from 0 to 1, so set its position and scale.
 */
export class Cover extends RenderContainer {
  constructor() {
    super({ addBounds: bounds => Object.assign(bounds, UNIT_BOUNDS) });
  }

  override render({ gl }: WebGLRenderer): void {
    coversOfLastFrame.push(this);
    // Drop this cover and all covers before it. If the drawing order has changed, some hidden pixels are drawn, but no visible
    // ones are lost.
    pendingCovers = pendingCovers.slice(pendingCovers.indexOf(this) + 1);
    setDepthTest(gl);
  }
}

/** Makes the graphics card skip pixels that a pending cover will hide. */
function setDepthTest(gl: WebGLRenderer['gl']): void {
  // Draw at a depth between those of two covers. With exactly the depth of a cover, a rounding error could make the graphics
  // card skip the covering picture.
  const depth = (pendingCovers.length - 0.5) * DEPTH_STEP;
  if (pendingCovers.length) gl.depthRange(depth, depth);
  else gl.disable(gl.DEPTH_TEST);
}

/**
 * Whether the node hides everything behind it. It doesn't if the node or a parent is invisible, transparent, clipped,
 * recoloured or blended.
 */
function isOpaqueIn(root: Container, node: Container | null): boolean {
  if (!node?.visible || !node.renderable || node.alpha < 1) return false;
  if (node instanceof Clip || node.effects?.length || node.blendMode === 'add') return false;
  return node === root || isOpaqueIn(root, node.parent);
}

/**
 * Returns the area that a cover hides on the canvas: left, bottom, width and height in pixels. The area is empty for a rotated
 * cover.
 */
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

/**
 * Makes a renderer skip pixels that covers hide. Marks the covers in the depth buffer whenever PixiJS has cleared the canvas
 * for a new frame.
 */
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
