// Every use of PixiJS's internals in the engine. Any PixiJS release can change them, and pixiInternals.test.ts then fails.
import type { Container, GlTexture, Matrix, TextureSource, WebGLRenderer } from './pixi.ts';

/** Returns the pictures that the renderer keeps on the graphics card. */
export const keptPicturesOf = ({ texture }: WebGLRenderer): readonly TextureSource[] =>
  texture.managedTextures;

/** Returns the time at which a frame last showed the picture. Compare it with the renderer's `gc.now`. */
export const lastUseOf = (picture: TextureSource): number => picture._gcLastUsed;

/** Whether the graphics card still keeps the picture in this texture. */
export const isKeptIn = (texture: GlTexture, picture: TextureSource): boolean =>
  Object.values(picture._gpuData).includes(texture);

/** Makes the renderer read the container's `localTransform` again. Call this after changing the matrix directly. */
export const noteNewTransform = (container: Container): void => container._onUpdate();

export function sortBeforeNextFrame(container: Container): void {
  container.sortDirty = true;
}

/**
 * Returns the matrices that convert positions on the stage to positions on the current render target, where both axes go from
 * -1 to 1. Apply them in this order.
 */
export function matricesToTarget({ globalUniforms }: WebGLRenderer): Matrix[] {
  const { uWorldTransformMatrix, uProjectionMatrix } = globalUniforms.uniformGroup.uniforms;
  return [uWorldTransformMatrix as Matrix, uProjectionMatrix as Matrix];
}

/**
 * Each time the renderer switches to another target, such as the canvas or a filter's texture, calls `before` just before the
 * switch and `after` just after it.
 */
export function onRenderTargetSwitch(
  { renderTarget: { adaptor } }: WebGLRenderer,
  before: () => void,
  after: (target: unknown) => void,
): void {
  const start = adaptor.startRenderPass;
  adaptor.startRenderPass = (target, ...rest) => {
    before();
    start.call(adaptor, target, ...rest);
    after(target);
  };
}
