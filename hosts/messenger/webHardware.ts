import type { HostImage } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { FileReader, Hardware } from './Hardware.ts';

// Store these functions when this file loads, because a browser test removes them before it starts the game.
const { fetch, createImageBitmap, Blob, FontFace, OffscreenCanvas } = globalThis;

interface WebSetup extends Pick<Hardware, 'screen' | 'storage'> {
  canvas: HTMLCanvasElement | OffscreenCanvas;
  fonts: FontFaceSet;
  /** Fonts to load before the game starts. The host's `loadFont` returns at once, so there is no time to load them later. */
  fontFiles: readonly string[];
}

async function readFile(path: string): Promise<ArrayBuffer> {
  const response = await fetch(path);
  if (!response.ok) throw new Error(`${path}: status ${response.status}`);
  return response.arrayBuffer();
}

/** Creates an image. It is a canvas, because a worker has no image elements. */
function createImage(read: FileReader): HostImage {
  const image = Object.assign(new OffscreenCanvas(1, 1), { src: '' }) as OffscreenCanvas & HostImage;
  const load = async (path: string) => {
    const bitmap = await createImageBitmap(new Blob([await read(path)]));
    Object.assign(image, { width: bitmap.width, height: bitmap.height });
    image.getContext('2d', { willReadFrequently: true })!.drawImage(bitmap, 0, 0);
  };
  const set = (path: string) =>
    load(path).then(
      () => image.onload?.(),
      failure => image.onerror?.(failure),
    );
  return Object.defineProperty(image, 'src', { set });
}

/**
 * Creates the simulated phone in a web page or a worker. The paths of files are relative to the page or the worker's script.
 */
export async function webHardware({ canvas, fonts, fontFiles, ...rest }: WebSetup): Promise<Hardware> {
  const faces = new Map<string, FontFace>();
  for (const [index, path] of fontFiles.entries()) {
    // Like the real host, give the fonts other names than the game does.
    faces.set(path, await new FontFace(`Face ${index}`, await readFile(path), { weight: '100 900' }).load());
  }
  const unusedScreen = [canvas];

  return {
    ...rest,
    async send({ url, method, body }) {
      // Leave out the headers. With them, the browser would first ask the server for permission, which the real host never does.
      // The real host doesn't send cookies either.
      const response = await fetch(url, { method, body, credentials: 'omit' });
      return { status: response.status, bytes: await response.arrayBuffer() };
    },
    readFile,
    createCanvas: () => unusedScreen.pop() ?? new OffscreenCanvas(1, 1),
    createImage,
    loadFont(path) {
      const face = faces.get(path);
      if (face) fonts.add(face);
      return face?.family ?? null;
    },
  };
}
