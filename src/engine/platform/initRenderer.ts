import { ImageSource, Ticker, type WebGLRenderer } from '../pixi.ts';
import { keptPicturesOf, lastUseOf } from '../pixiInternals.ts';
import { disableScissorForFilters } from '../stage/Clip.ts';
import { skipCoveredPixels } from '../stage/Cover.ts';
import { permanentPictures } from '../stage/uploadPictures.ts';

const RENDERER_SETTINGS = {
  // The colour of the sky. It is visible while the pictures of a scene are loading.
  background: 0xbde5e4,
  skipExtensionImports: true,
  // In ms. Painted textures that haven't been used for this long are removed from the graphics card. For loaded pictures, see
  // `unloadOldPictures`.
  gcMaxUnusedTime: 6000,
  gcFrequency: 2000,
};
/**
 * How many pixels of loaded pictures stay on the graphics card, even if they are unused. Players who return to a screen then
 * don't have to wait for its pictures.
 */
const MAX_PICTURE_PIXELS = 24e6;
/**
 * A picture that was drawn within this time still counts as used. Otherwise a blinking picture would be removed and copied
 * again each time.
 */
const IN_USE_MS = 1000;
/** Some graphics cards allow 32 textures in a draw call, but drawing then takes twice as long. */
const MAX_TEXTURES_PER_DRAW_CALL = 8;

/** Starts a renderer with the settings that all hosts share. */
export async function initRenderer(
  renderer: WebGLRenderer,
  options: Parameters<WebGLRenderer['init']>[0],
): Promise<void> {
  await renderer.init({ ...RENDERER_SETTINGS, ...options });
  const { limits, runners } = renderer;
  const limitTextures = () => {
    limits.maxBatchableTextures = Math.min(limits.maxBatchableTextures, MAX_TEXTURES_PER_DRAW_CALL);
  };
  limitTextures();
  runners.contextChange.add({ contextChange: limitTextures });
  unloadOldPictures(renderer);
  skipCoveredPixels(renderer);
  disableScissorForFilters(renderer);
  // Stop PixiJS's own frame loop. Our platforms update this ticker in each frame instead.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
}

/**
 * Removes loaded pictures from the graphics card until the remaining ones have at most `MAX_PICTURE_PIXELS`. Begins with the
 * pictures that were used longest ago.
 */
function unloadOldPictures(renderer: WebGLRenderer): void {
  const { gc, runners } = renderer;
  let checkedAt = 0;
  const unusedFor = (picture: ImageSource) =>
    permanentPictures.has(picture) ? 0 : gc.now - lastUseOf(picture);
  const postrender = () => {
    if (gc.now - checkedAt < IN_USE_MS) return;
    checkedAt = gc.now;
    let room = MAX_PICTURE_PIXELS;
    const pictures = keptPicturesOf(renderer).filter(source => source instanceof ImageSource);
    for (const picture of pictures.sort((a, b) => unusedFor(a) - unusedFor(b))) {
      room -= picture.pixelWidth * picture.pixelHeight;
      picture.autoGarbageCollect = false;
      if (room < 0 && unusedFor(picture) > IN_USE_MS) picture.unload();
    }
  };
  runners.postrender.add({ postrender });
}
