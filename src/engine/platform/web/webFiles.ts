import { ImageSource } from '../../pixi.ts';
import type { FileSource } from '../Platform.ts';

interface Fetching {
  signal?: AbortSignal;
  /** Hears of every piece that arrives. */
  came?(): void;
}

export async function fetchBytes(url: string, fetching?: Fetching): Promise<ArrayBuffer> {
  return (await fetchBlob(url, fetching)).arrayBuffer();
}

async function fetchBlob(url: string, { signal, came }: Fetching = {}): Promise<Blob> {
  const response = await fetch(url, { signal });
  if (!response.ok) throw new Error(`${url}: status ${response.status}`);
  const reader = response.body!.getReader();
  const pieces: BlobPart[] = [];
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    pieces.push(piece.value);
    came?.();
  }
  // Drawings such as SVG are known by their type alone.
  return new Blob(pieces, { type: response.headers.get('content-type') ?? '' });
}

/** Files over the network. `track` is told of each load that is under way. */
export function webFiles(
  track: (load: Promise<unknown>) => void,
  upload: (source: ImageSource) => Promise<void>,
): FileSource {
  function deliver<Content>(
    load: (fetching: Fetching) => Promise<Content>,
    done: (content?: Content) => void,
    came: () => void,
  ): () => void {
    const controller = new AbortController();
    track(load({ signal: controller.signal, came }).then(done, () => done()));
    return () => controller.abort();
  }
  return {
    // A browser asks a server six things at once. The rest is left to sounds, and to requests, which soon time out.
    atOnce: 4,
    bytes: (url, done, came) =>
      deliver(async fetching => new Uint8Array(await fetchBytes(url, fetching)), done, came),
    image: (url, done, came) =>
      deliver(async fetching => decodeImage(await fetchBlob(url, fetching), upload), done, came),
    font: (url, family, done, came) =>
      deliver(async fetching => addFont(family, await fetchBytes(url, fetching)), done, came),
  };
}

/** For so long a picture stays unpacked for whoever has waited for it. */
const UNPACKED_MS = 5000;

/**
 * The browser tells the format by the content, whatever the name ends in. It unpacks the picture beside the game; given a
 * packed one, the card would hold up a frame until that is done.
 */
async function decodeImage(file: Blob, upload: (source: ImageSource) => Promise<void>): Promise<ImageSource> {
  const image = new Image();
  const url = URL.createObjectURL(file);
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = reject;
    image.src = url;
  }).finally(() => URL.revokeObjectURL(url));
  const unpacked = await unpack(file);
  // Without mipmaps a picture that is shown small has jagged edges. WebGL 1 makes none for sizes like ours.
  const source = new ImageSource({ resource: unpacked ?? image, autoGenerateMipmaps: true });
  if (unpacked) {
    await upload(source);
    setTimeout(() => {
      if (!source.destroyed) source.resource = image;
      unpacked.close();
    }, UNPACKED_MS);
  }
  return source;
}

/** Nothing where the browser can't. */
async function unpack(file: Blob): Promise<ImageBitmap | undefined> {
  try {
    return await createImageBitmap(file);
  } catch {
    return undefined;
  }
}

async function addFont(family: string, bytes: ArrayBuffer): Promise<true> {
  // Claiming every weight keeps the browser from smearing a false bold over a face that is bold already.
  const face = new FontFace(family, bytes, { weight: '100 900' });
  document.fonts.add(await face.load());
  return true;
}
