import { ImageSource, Ticker, type WebGLRenderer } from '../pixi.ts';
import { liftClipsForFilters } from '../stage/Clip.ts';
import { spareWhatIsCovered } from '../stage/Cover.ts';

const SETTINGS = {
  // A scene whose pictures are late stands before plain sky.
  background: 0xbde5e4,
  skipExtensionImports: true,
  // Every feature has atlases of its own. Kept for the usual minute, a round through them takes 300 MB of a phone.
  gcMaxUnusedTime: 6000,
  gcFrequency: 2000,
};
/** In pixels. As many stay on the card however long they are unused: whoever comes back would wait for them. */
const ROOM_FOR_PICTURES = 24e6;
/**
 * For every pixel the shader asks of each texture of a draw call whether it is the wanted one. With the 32 that a
 * card may offer, a pixel costs twice as much; with fewer than these, only the draw calls grow.
 */
const TEXTURES_OF_A_CALL = 8;

/** Starts a renderer as all hosts need it. */
export async function openRenderer(
  renderer: WebGLRenderer,
  options: Parameters<WebGLRenderer['init']>[0],
): Promise<void> {
  await renderer.init({ ...SETTINGS, ...options });
  const { limits, runners } = renderer;
  const limitTextures = () => {
    limits.maxBatchableTextures = Math.min(limits.maxBatchableTextures, TEXTURES_OF_A_CALL);
  };
  limitTextures();
  runners.contextChange.add({ contextChange: limitTextures });
  keepWhatFits(renderer);
  spareWhatIsCovered(renderer);
  liftClipsForFilters(renderer);
  // The renderer's clean-up hangs on this ticker, which would run a frame loop of its own.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
}

/** The clean-up takes only what was used longest ago, as far as the pictures have outgrown their room. */
function keepWhatFits({ gc, texture }: WebGLRenderer): void {
  const cleanUp = gc.run;
  gc.run = () => {
    let room = ROOM_FOR_PICTURES;
    const pictures = texture.managedTextures.filter(source => source instanceof ImageSource);
    for (const picture of pictures.sort((a, b) => b._gcLastUsed - a._gcLastUsed)) {
      room -= picture.pixelWidth * picture.pixelHeight;
      picture.autoGarbageCollect = room < 0;
    }
    cleanUp.call(gc);
  };
}
