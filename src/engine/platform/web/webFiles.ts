import { ImageSource } from '../../pixi.ts';
import type { FileSource } from '../Platform.ts';

export async function fetchBytes(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url}: status ${response.status}`);
  return response.arrayBuffer();
}

/** Files over the network. `track` is told of each load that is under way. */
export function webFiles(track: (load: Promise<unknown>) => void): FileSource {
  const deliver = <Content>(load: Promise<Content>, done: (content?: Content) => void) =>
    track(load.then(done, () => done()));
  return {
    // A browser asks a server six things at once. The rest is left to sounds, and to requests, which soon time out.
    atOnce: 4,
    bytes: (url, done) => deliver(loadBytes(url), done),
    image: (url, done) => deliver(loadImage(url), done),
    font: (url, family, done) => deliver(loadFont(url, family), done),
  };
}

async function loadBytes(url: string): Promise<Uint8Array> {
  return new Uint8Array(await fetchBytes(url));
}

/** The browser tells the format by the content, whatever the name ends in. */
async function loadImage(url: string): Promise<ImageSource> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = reject;
    image.src = url;
  });
  // Without mipmaps a picture that is shown small has jagged edges. WebGL 1 makes none for sizes like ours.
  return new ImageSource({ resource: image, autoGenerateMipmaps: true });
}

async function loadFont(url: string, family: string): Promise<true> {
  // Claiming every weight keeps the browser from smearing a false bold over a face that is bold already.
  const face = new FontFace(family, await fetchBytes(url), { weight: '100 900' });
  document.fonts.add(await face.load());
  return true;
}
