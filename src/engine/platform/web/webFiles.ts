import { ImageSource } from '../../pixi.ts';
import { throwIfTooLarge } from '../foreignPicture.ts';
import type { FileSource } from '../Platform.ts';
import { FilePicture } from './FilePicture.ts';

/** The first four letters of a WebP picture. */
const RIFF_SIGNATURE = 0x52494646;

interface FetchOptions {
  signal?: AbortSignal;
  /** Past the browser's cache. */
  skipCache?: boolean;
  isForeign?: boolean;
  /** Hears of every piece that arrives. */
  onProgress?(): void;
}

export async function fetchBytes(url: string, options?: FetchOptions): Promise<ArrayBuffer> {
  return bytesOf(await fetchBlob(url, options));
}

/** Blobs have this method only since Chromium 76. */
const bytesOf = (file: Blob) => new Response(file).arrayBuffer();

async function fetchBlob(
  url: string,
  { signal, onProgress, skipCache, isForeign }: FetchOptions = {},
): Promise<Blob> {
  if (isForeign) throwIfTooLarge(url);
  const response = await fetch(url, { signal, cache: skipCache ? 'reload' : 'default' });
  if (!response.ok) throw new Error(`${url}: status ${response.status}`);
  const reader = response.body!.getReader();
  const pieces: BlobPart[] = [];
  let bytes = 0;
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    pieces.push(piece.value);
    onProgress?.();
    bytes += piece.value.length;
    if (isForeign) throwIfTooLarge(url, { bytes });
  }
  // Drawings such as SVG are known by their type alone.
  return new Blob(pieces, { type: response.headers.get('content-type') ?? '' });
}

/**
 * Asks once more for a file that can't be read. It may have been asked for while it was being copied to the server, and the
 * browser keeps for good what there was of it.
 */
async function fetchWhole<Content>(
  url: string,
  read: (file: Blob, isLast: boolean) => Promise<Content>,
  options: FetchOptions,
): Promise<Content> {
  const file = await fetchBlob(url, options);
  return read(file, false).catch(async () =>
    read(await fetchBlob(url, { ...options, skipCache: true }), true),
  );
}

/** Files over the network. `track` is told of all that is under way. */
export function webFiles(track: (load: Promise<unknown>) => void): FileSource {
  function deliver<Content>(
    load: (options: FetchOptions) => Promise<Content>,
    done: (content?: Content) => void,
    onProgress: () => void,
  ): () => void {
    const controller = new AbortController();
    const fail = () => {
      // Of a file that is too large, the rest would go on coming.
      controller.abort();
      done();
    };
    track(load({ signal: controller.signal, onProgress }).then(done, fail));
    return () => controller.abort();
  }
  return {
    // A browser asks a server six things at once. The rest is left to sounds, and to requests, which soon time out.
    maxParallelLoads: 4,
    bytes: (url, done, onProgress, skipCache) =>
      deliver(
        async options => new Uint8Array(await fetchBytes(url, { ...options, skipCache })),
        done,
        onProgress,
      ),
    image: (url, done, onProgress, isForeign) => {
      const decode = async (file: Blob, isLast: boolean) =>
        decodeImage(isForeign ? await checkForeignPicture(url, file, isLast) : file, track, isLast);
      return deliver(options => fetchWhole(url, decode, { ...options, isForeign }), done, onProgress);
    },
    font: (url, family, done, onProgress) =>
      deliver(options => fetchWhole(url, file => addFont(family, file), options), done, onProgress),
  };
}

/** Before anything of it is unpacked: the browser has read no more than the size. */
async function checkForeignPicture(url: string, file: Blob, isLast: boolean): Promise<Blob> {
  // Of this type no file passes for a drawing, which could keep the browser busy for ever. Pictures it tells by their content.
  const picture = file.slice(0, file.size, 'image/png');
  const image = await openImage(picture).catch(() => undefined);
  // A page comes from a busy host or a hotel's login, and the picture after it.
  if (!image && (!isLast || file.type.startsWith('text/'))) throw new Error('The picture may not be whole');
  // What can't be opened the second time either is asked for no more.
  throwIfTooLarge(url, { pixels: image ? image.naturalWidth * image.naturalHeight : Infinity });
  return picture;
}

async function decodeImage(
  file: Blob,
  track: (work: Promise<unknown>) => void,
  isLast: boolean,
): Promise<ImageSource> {
  if (!isLast && (await isCutShort(file))) throw new Error('The picture is not whole');
  const [image, decoded] = await Promise.all([openImage(file), decodeBitmap(file)]);
  // One that was cut short opens, too.
  if (!decoded && !isLast && !file.type.includes('svg')) throw new Error('The picture may not be whole');
  return decoded
    ? new FilePicture(file, image, decoded, track)
    : new ImageSource({ resource: image, autoGenerateMipmaps: true });
}

/** By the length in the head of a WebP picture, as ours are. WebKit unpacks the part that has come as an empty picture. */
async function isCutShort(file: Blob): Promise<boolean> {
  const head = new DataView(await bytesOf(file.slice(0, 8)));
  return (
    head.byteLength === 8 && head.getUint32(0) === RIFF_SIGNATURE && head.getUint32(4, true) + 8 > file.size
  );
}

/** The browser tells the format by the content, whatever the name ends in. */
async function openImage(file: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  const url = URL.createObjectURL(file);
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = reject;
    image.src = url;
  }).finally(() => URL.revokeObjectURL(url));
  return image;
}

/** Nothing where the browser can't, as with a drawing such as SVG: a frame will have to. */
async function decodeBitmap(file: Blob): Promise<ImageBitmap | undefined> {
  try {
    return await createImageBitmap(file);
  } catch {
    return undefined;
  }
}

async function addFont(family: string, file: Blob): Promise<true> {
  // Claiming every weight keeps the browser from smearing a false bold over a face that is bold already.
  const face = new FontFace(family, await bytesOf(file), { weight: '100 900' });
  document.fonts.add(await face.load());
  return true;
}
