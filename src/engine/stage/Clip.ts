import { Matrix, Rectangle, RenderContainer, type WebGLRenderer } from '../pixi.ts';
import { matricesToTarget, onRenderTargetSwitch } from '../pixiInternals.ts';
import { Node } from './Node.ts';

/** A box in pixels of the canvas or texture on which PixiJS is drawing. Counted from the lower left corner. */
interface ScissorBox {
  target: unknown;
  left: number;
  bottom: number;
  right: number;
  top: number;
}

/** The boxes of all clips whose content is being drawn at the moment. The innermost is the last. */
const scissorBoxes: ScissorBox[] = [];
const toTarget = new Matrix();

/**
 * Shows only the part of `content` that lies inside the clip's size. Touches outside have no effect. Never rotate a clip,
 * because WebGL's scissor test can't cut rotated boxes.
 */
export class Clip extends Node {
  readonly content = new Node();

  constructor() {
    super();
    const begin = (renderer: WebGLRenderer) => {
      scissorBoxes.push(scissorBoxOf(this, renderer));
      applyScissor(renderer);
    };
    const end = (renderer: WebGLRenderer) => {
      scissorBoxes.pop();
      applyScissor(renderer);
    };
    this.addChild(new RenderContainer(begin as never), this.content, new RenderContainer(end as never));
    this.onResize();
  }

  protected override onResize(): void {
    this.boundsArea = new Rectangle(0, 0, this.width, this.height);
  }
}

function scissorBoxOf({ groupTransform, width, height }: Clip, renderer: WebGLRenderer): ScissorBox {
  const { renderTarget: target, viewport } = renderer.renderTarget;
  toTarget.copyFrom(groupTransform);
  for (const matrix of matricesToTarget(renderer)) toTarget.prepend(matrix);
  const [a, b] = [toTarget.apply({ x: 0, y: 0 }), toTarget.apply({ x: width, y: height })];
  const across = [a.x, b.x].map(x => Math.round(viewport.x + ((x + 1) / 2) * viewport.width));
  const up = [a.y, b.y].map(y => Math.round(viewport.y + ((y + 1) / 2) * viewport.height));
  const outer = innermostBoxOn(target);
  return {
    target,
    left: Math.max(Math.min(...across), outer?.left ?? 0),
    bottom: Math.max(Math.min(...up), outer?.bottom ?? 0),
    right: Math.min(Math.max(...across), outer?.right ?? Number.POSITIVE_INFINITY),
    top: Math.min(Math.max(...up), outer?.top ?? Number.POSITIVE_INFINITY),
  };
}

const innermostBoxOn = (target: unknown) => scissorBoxes.filter(box => box.target === target).at(-1);

function applyScissor(
  { gl, renderTarget }: WebGLRenderer,
  target: unknown = renderTarget.renderTarget,
): void {
  const box = innermostBoxOn(target);
  if (!box) {
    gl.disable(gl.SCISSOR_TEST);
    return;
  }
  const { left, bottom, right, top } = box;
  gl.enable(gl.SCISSOR_TEST);
  gl.scissor(left, bottom, Math.max(0, right - left), Math.max(0, top - bottom));
}

/** Disables the scissor test while a filter clears its own texture. Otherwise parts of the texture would not be cleared. */
export function disableScissorForFilters(renderer: WebGLRenderer): void {
  const lift = () => {
    if (scissorBoxes.length) renderer.gl.disable(renderer.gl.SCISSOR_TEST);
  };
  const putBack = (target: unknown) => {
    if (scissorBoxes.length) applyScissor(renderer, target);
  };
  onRenderTargetSwitch(renderer, lift, putBack);
}
