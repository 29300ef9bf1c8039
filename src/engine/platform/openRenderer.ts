import { ImageSource, Ticker, type WebGLRenderer } from '../pixi.ts';
import { keptPicturesOf, lastUseOf } from '../pixiInternals.ts';
import { liftClipsForFilters } from '../stage/Clip.ts';
import { skipCoveredPixels } from '../stage/Cover.ts';
import { permanentPictures } from '../stage/uploadPictures.ts';

const RENDERER_SETTINGS = {
  // A scene whose pictures are late stands before plain sky.
  background: 0xbde5e4,
  skipExtensionImports: true,
  // What features have painted for themselves. Their pictures go by the room that they take.
  gcMaxUnusedTime: 6000,
  gcFrequency: 2000,
};
/** In pixels. As many stay on the card however long they are unused: whoever comes back would wait for them. */
const MAX_PICTURE_PIXELS = 24e6;
/** A picture that blinks must not come anew each time. */
const IN_USE_MS = 1000;
/**
 * For every pixel the shader asks of each texture of a draw call whether it is the wanted one. With the 32 that a
 * card may offer, a pixel costs twice as much; with fewer than these, only the draw calls grow.
 */
const MAX_TEXTURES_PER_DRAW_CALL = 8;

/** Starts a renderer as all hosts need it. */
export async function openRenderer(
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
  liftClipsForFilters(renderer);
  // The renderer's clean-up hangs on this ticker, which would run a frame loop of its own.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
}

/** Unloads the pictures that were used longest ago, as soon as all together take more than `ROOM_FOR_PICTURES`. */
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
