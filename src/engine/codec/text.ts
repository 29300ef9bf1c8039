import { md5 as md5Digest } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { strFromU8, strToU8 } from 'fflate';
import { fromUint8Array } from 'js-base64';
import { vsprintf } from 'sprintf-js';

export function utf8Bytes(text: string): Uint8Array {
  return strToU8(text);
}

export function utf8Text(bytes: Uint8Array): string {
  return strFromU8(bytes);
}

export function toBase64(text: string): string {
  return fromUint8Array(utf8Bytes(text));
}

/** Returns the hash as 32 lowercase hexadecimal digits. */
export function md5(text: string): string {
  return bytesToHex(md5Digest(utf8Bytes(text)));
}

/** Formats a text like `printf`. Without arguments, returns the format unchanged, including its percent signs. */
export function sprintf(format: string, ...args: unknown[]): string {
  return args.length ? vsprintf(format, args) : format;
}
