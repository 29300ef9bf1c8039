import { deflateSync, inflateSync, type UnzipFileInfo, unzipSync, zipSync } from 'fflate';
import { fromUint8Array, toUint8Array } from 'js-base64';
import { utf8Bytes, utf8Text } from './text.ts';

/** Limit for all unpacked files of an archive together. Unpacking hundreds of MB would crash the game. */
const MAX_UNPACKED_BYTES = 16e6;
/** Date of every file in our archives. It is fixed, so that the same text always gives the same archive. */
const ENTRY_DATE = '2021-01-02T00:00:00Z';

export interface ZipEntry {
  name: string;
  text: string;
}

export type Unzipped = { ok: true; text: string } | { ok: false; reason: 'missing' | 'broken' };

/**
 * Converts the data to JSON and compresses it. File servers wouldn't compress it, because they don't know the file's ending.
 */
export function packJson(data: unknown): Uint8Array {
  return deflateSync(utf8Bytes(JSON.stringify(data)));
}

export function unpackJson<Data>(bytes: Uint8Array): Data {
  return JSON.parse(utf8Text(inflateSync(bytes)));
}

/** Returns the files of an archive in their original order, or undefined if the archive is broken or too large. */
export function readZip(bytes: Uint8Array): ZipEntry[] | undefined {
  const names: string[] = [];
  let size = 0;
  const isWanted = ({ name, originalSize, size: packedSize }: UnzipFileInfo) => {
    // It's enough to add up the declared sizes, because `unzipSync` cuts off a file at its declared size.
    size += Math.max(originalSize, packedSize);
    if (size > MAX_UNPACKED_BYTES) throw new Error('The archive is too large');
    return !name.endsWith('/') && names.push(name) > 0;
  };
  try {
    const files = unzipSync(bytes, { filter: isWanted });
    return names.map(name => ({ name, text: utf8Text(files[name]) }));
  } catch {
    return undefined;
  }
}

export function zipToBase64(name: string, text: string): string {
  return fromUint8Array(zipSync({ [name]: utf8Bytes(text) }, { mtime: ENTRY_DATE }));
}

export function unzipFromBase64(name: string, base64: string): Unzipped {
  const entries = readBase64Zip(base64);
  if (!entries) return { ok: false, reason: 'broken' };
  const entry = entries.find(each => each.name === name);
  return entry ? { ok: true, text: entry.text } : { ok: false, reason: 'missing' };
}

function readBase64Zip(base64: string): ZipEntry[] | undefined {
  try {
    return readZip(toUint8Array(base64));
  } catch {
    return undefined;
  }
}
