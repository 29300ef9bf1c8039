import { Matrix, Rectangle, RenderContainer, type WebGLRenderer } from '../pixi.ts';
import { matricesToTarget, onRenderPass } from '../pixiInternals.ts';
import { Node } from './Node.ts';

/** In the pixels of what is drawn on, from its lower left corner. */
interface Cut {
  target: unknown;
  left: number;
  bottom: number;
  right: number;
  top: number;
}

/** Those that hold for what is drawn now, the innermost last. */
const cuts: Cut[] = [];
const place = new Matrix();

/**
 * Shows of its `content`, and lets the finger reach, only what lies inside its own size. The card's scissor cuts it, which
 * costs much less than a mask but knows upright boxes only: a clip must not be turned.
 */
export class Clip extends Node {
  readonly content = new Node();

  constructor() {
    super();
    const begin = (renderer: WebGLRenderer) => {
      cuts.push(cutOf(this, renderer));
      useScissor(renderer);
    };
    const end = (renderer: WebGLRenderer) => {
      cuts.pop();
      useScissor(renderer);
    };
    this.addChild(new RenderContainer(begin as never), this.content, new RenderContainer(end as never));
    this.onResize();
  }

  protected override onResize(): void {
    this.boundsArea = new Rectangle(0, 0, this.width, this.height);
  }
}

function cutOf({ groupTransform, width, height }: Clip, renderer: WebGLRenderer): Cut {
  const { renderTarget: target, viewport } = renderer.renderTarget;
  place.copyFrom(groupTransform);
  for (const matrix of matricesToTarget(renderer)) place.prepend(matrix);
  const [a, b] = [place.apply({ x: 0, y: 0 }), place.apply({ x: width, y: height })];
  const across = [a.x, b.x].map(x => Math.round(viewport.x + ((x + 1) / 2) * viewport.width));
  const up = [a.y, b.y].map(y => Math.round(viewport.y + ((y + 1) / 2) * viewport.height));
  const outer = cutOn(target);
  return {
    target,
    left: Math.max(Math.min(...across), outer?.left ?? 0),
    bottom: Math.max(Math.min(...up), outer?.bottom ?? 0),
    right: Math.min(Math.max(...across), outer?.right ?? Number.POSITIVE_INFINITY),
    top: Math.min(Math.max(...up), outer?.top ?? Number.POSITIVE_INFINITY),
  };
}

const cutOn = (target: unknown) => cuts.filter(cut => cut.target === target).at(-1);

function useScissor({ gl, renderTarget }: WebGLRenderer, target: unknown = renderTarget.renderTarget): void {
  const cut = cutOn(target);
  if (!cut) {
    gl.disable(gl.SCISSOR_TEST);
    return;
  }
  const { left, bottom, right, top } = cut;
  gl.enable(gl.SCISSOR_TEST);
  gl.scissor(left, bottom, Math.max(0, right - left), Math.max(0, top - bottom));
}

/** Disables the clips' scissor while a filter clears its own render target. Otherwise parts of that would not be cleared. */
export function liftClipsForFilters(renderer: WebGLRenderer): void {
  const lift = () => {
    if (cuts.length) renderer.gl.disable(renderer.gl.SCISSOR_TEST);
  };
  const putBack = (target: unknown) => {
    if (cuts.length) useScissor(renderer, target);
  };
  onRenderPass(renderer, lift, putBack);
}
