import { ImageSource } from '../../pixi.ts';
import { throwIfTooLarge } from '../foreignPicture.ts';
import type { FileSource } from '../Platform.ts';
import { FilePicture } from './FilePicture.ts';

/** The letters "RIFF". */
const WEBP_FIRST_BYTES = 0x52494646;

interface FetchOptions {
  signal?: AbortSignal;
  skipCache?: boolean;
  isForeign?: boolean;
  /** Runs each time a part of the file has arrived. */
  onProgress?(): void;
}

export async function fetchBytes(url: string, options?: FetchOptions): Promise<ArrayBuffer> {
  return bytesOf(await fetchBlob(url, options));
}

/** Returns the content of a file. Uses `Response`, because `Blob.arrayBuffer` exists only since Chromium 76. */
const bytesOf = (file: Blob) => new Response(file).arrayBuffer();

async function fetchBlob(
  url: string,
  { signal, onProgress, skipCache, isForeign }: FetchOptions = {},
): Promise<Blob> {
  if (isForeign) throwIfTooLarge(url);
  // Don't send cookies with a foreign address. It could lead to a service, which would take it for a request of the player.
  const credentials = isForeign ? 'omit' : 'same-origin';
  const response = await fetch(url, { signal, credentials, cache: skipCache ? 'reload' : 'default' });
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
  // Keep the content type, because browsers can't recognize SVG pictures by their content.
  return new Blob(pieces, { type: response.headers.get('content-type') ?? '' });
}

/**
 * Fetches a file and converts it with `read`. If `read` throws, fetches the file once more without the cache, which may hold an
 * incomplete file.
 */
async function fetchAndRead<Content>(
  url: string,
  read: (file: Blob, isLast: boolean) => Promise<Content>,
  options: FetchOptions,
): Promise<Content> {
  const file = await fetchBlob(url, options);
  return read(file, false).catch(async () =>
    read(await fetchBlob(url, { ...options, skipCache: true }), true),
  );
}

/** Loads files over the network. Passes the promise of each load to `track`. */
export function webFiles(track: (load: Promise<unknown>) => void): FileSource {
  function deliver<Content>(
    load: (options: FetchOptions) => Promise<Content>,
    done: (content?: Content) => void,
    onProgress: () => void,
  ): () => void {
    const controller = new AbortController();
    const fail = () => {
      // If the picture was refused because it is too large, its download is still running. Stop it.
      controller.abort();
      done();
    };
    track(load({ signal: controller.signal, onProgress }).then(done, fail));
    return () => controller.abort();
  }
  return {
    // A browser sends six requests to a server at once. Leave two of them for sounds and for requests to services.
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
      return deliver(options => fetchAndRead(url, decode, { ...options, isForeign }), done, onProgress);
    },
    font: (url, family, done, onProgress) =>
      deliver(options => fetchAndRead(url, file => addFont(family, file), options), done, onProgress),
  };
}

/** Throws if a picture from another host is too large. Checks the size before the browser decodes the pixels. */
async function checkForeignPicture(url: string, file: Blob, isLast: boolean): Promise<Blob> {
  // Mark the file as PNG, so that the browser doesn't open it as SVG. An SVG file from another host could keep the browser busy
  // forever. Other formats are recognized by their content.
  const picture = file.slice(0, file.size, 'image/png');
  const image = await openImage(picture).catch(() => undefined);
  // After this error, the file can be requested again. It may be incomplete, or a busy server has sent a web page instead.
  if (!image && (!isLast || file.type.startsWith('text/'))) throw new Error('The picture may not be whole');
  // If the file can't be opened at the second try either, treat it as too large. Then it is never requested again.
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
  // An incomplete picture can be opened, but not decoded. Throw, so that the file is fetched again.
  if (!decoded && !isLast && !file.type.includes('svg')) throw new Error('The picture may not be whole');
  return decoded
    ? new FilePicture(file, image, decoded, track)
    : new ImageSource({ resource: image, autoGenerateMipmaps: true });
}

/**
 * Whether a WebP picture is shorter than its header says. WebKit would decode such a file to an empty picture without an error.
 */
async function isCutShort(file: Blob): Promise<boolean> {
  const head = new DataView(await bytesOf(file.slice(0, 8)));
  return (
    head.byteLength === 8 && head.getUint32(0) === WEBP_FIRST_BYTES && head.getUint32(4, true) + 8 > file.size
  );
}

/** Opens a picture file. The browser recognizes the format by the content. Only for SVG, `file.type` must be right, too. */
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

/** Decodes a picture in the background. Returns undefined if the browser can't do so, for example with SVG. */
async function decodeBitmap(file: Blob): Promise<ImageBitmap | undefined> {
  try {
    return await createImageBitmap(file);
  } catch {
    return undefined;
  }
}

async function addFont(family: string, file: Blob): Promise<true> {
  // Register the font for all weights. Otherwise the browser would make a bold font even bolder.
  const face = new FontFace(family, await bytesOf(file), { weight: '100 900' });
  document.fonts.add(await face.load());
  return true;
}
