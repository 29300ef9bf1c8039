// All that the engine uses of PixiJS's internals. Any release may change them, and pixiInternals.test.ts then fails.
import type { Container, GlTexture, Matrix, TextureSource, WebGLRenderer } from './pixi.ts';

/** Returns the pictures that the renderer keeps on the graphics card. */
export const keptPicturesOf = ({ texture }: WebGLRenderer): readonly TextureSource[] =>
  texture.managedTextures;

/** Returns when a frame last showed the picture, on the clock of the renderer's `gc.now`. */
export const lastUseOf = (picture: TextureSource): number => picture._gcLastUsed;

/** Whether the graphics card still keeps the picture in this texture. */
export const isKeptIn = (texture: GlTexture, picture: TextureSource): boolean =>
  Object.values(picture._gpuData).includes(texture);

/** Has the renderer read the container's `localTransform` again, after a change that no setter has noticed. */
export const noteNewTransform = (container: Container): void => container._onUpdate();

/** Has the container sort its children by `zIndex` before the next frame. */
export function sortBeforeNextFrame(container: Container): void {
  container.sortDirty = true;
}

/**
 * Returns the matrices that turn places on the stage into places on the present render target, where both axes go from -1 to 1.
 * Apply them in their order.
 */
export function matricesToTarget({ globalUniforms }: WebGLRenderer): Matrix[] {
  const { uWorldTransformMatrix, uProjectionMatrix } = globalUniforms.uniformGroup.uniforms;
  return [uWorldTransformMatrix as Matrix, uProjectionMatrix as Matrix];
}

/** Calls `before` and `after` around each start of drawing on a render target, such as that of a filter. */
export function onRenderPass(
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
