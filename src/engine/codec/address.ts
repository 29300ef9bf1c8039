import { utf8Bytes } from './text.ts';

const UNFIT_FOR_ADDRESS = /%(?![\da-f]{2})|[^\w%!$&()*+,./:;=?@~[\]-]+/gi;

/** Percent-encodes characters that a URL can't contain, and also "#". Keeps separators and existing %XX codes. */
export function encodeAddress(url: string): string {
  return url.replace(UNFIT_FOR_ADDRESS, percentForm);
}

/** Like `encodeURIComponent`, but a name cut in the middle of an emoji does not throw. */
export function encodeQueryValue(value: string): string {
  return value.replace(/[^\w!'()*.~-]+/g, percentForm);
}

function percentForm(text: string): string {
  return Array.from(utf8Bytes(text), byte => `%${byte.toString(16).toUpperCase().padStart(2, '0')}`).join('');
}
