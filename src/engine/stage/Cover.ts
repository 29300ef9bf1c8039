// Skips the drawing of pixels that an opaque picture will hide anyway, such as the scene behind a large window. A node of the
// class `Cover` marks each such picture. Before each frame, the areas of all covers are written to the depth buffer. The
// graphics card then skips all pixels in such an area until the opaque picture itself is drawn.
import { type Container, Matrix, RenderContainer, type WebGLRenderer } from '../pixi.ts';
import { Clip } from './Clip.ts';

/**
 * Each opaque picture gets its own depth. This is the distance between two of these depths, large enough for a 16-bit depth
 * buffer.
 */
const DEPTH_STEP = 1 / 1024;
const UNIT_BOUNDS = { minX: 0, minY: 0, maxX: 1, maxY: 1 };
const coverMatrix = new Matrix();

/**
 * The covers (markers of opaque pictures) of the last frame, in drawing order. The next frame uses this list, because searching
 * the whole stage for covers takes too long.
 */
let coversOfLastFrame: Cover[] = [];
/** The covers (markers of opaque pictures) whose pictures this frame hasn't drawn yet, in drawing order. */
let pendingCovers: Cover[] = [];

/**
 * Marks an opaque picture, so that the renderer skips everything behind it. Add this node right behind the picture. The node is
 * 1 px wide and high, so scale it to the picture's size.
 */
export class Cover extends RenderContainer {
  constructor() {
    super({ addBounds: bounds => Object.assign(bounds, UNIT_BOUNDS) });
  }

  override render({ gl }: WebGLRenderer): void {
    coversOfLastFrame.push(this);
    // This cover's opaque picture is drawn next, so stop skipping the pixels in its area. Drop earlier covers, too, in case the
    // drawing order has changed.
    pendingCovers = pendingCovers.slice(pendingCovers.indexOf(this) + 1);
    setDepthTest(gl);
  }
}

/** Makes the graphics card skip pixels that an opaque picture will hide later in this frame. */
function setDepthTest(gl: WebGLRenderer['gl']): void {
  // Stay half a step away from the depths of the opaque pictures. Otherwise, a rounding error could make the graphics card skip
  // such a picture itself.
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
    // The later a picture is drawn, the nearer to the viewer its depth is.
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
 * Makes a renderer skip pixels that opaque pictures will hide. Writes the areas of these pictures to the depth buffer whenever
 * PixiJS has cleared the canvas for a new frame.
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
