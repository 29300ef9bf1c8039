export { toBase64 as base64encode } from '../../../../engine/index.ts';

/** Decodes a text whose characters are UTF-8 bytes, in sequences of up to three. */
export function _utf8_decode(bytes: string): string {
  let text = '';
  let index = 0;
  const next = () => bytes.charCodeAt(index++);
  while (index < bytes.length) {
    const lead = next();
    if (lead < 128) text += String.fromCharCode(lead);
    else if (lead >= 192 && lead < 224) text += String.fromCharCode(((lead & 31) << 6) | (next() & 63));
    else text += String.fromCharCode(((lead & 15) << 12) | ((next() & 63) << 6) | (next() & 63));
  }
  return text;
}

/** -1, 0 or 1 as the first dotted version is older than, equal to or newer than the second. */
export function compareVersion(first: string, second: string): number {
  const [a, b] = [first, second].map(version => version.split('.').map(part => Number.parseInt(part, 10)));
  for (let index = 0; index < Math.max(a.length, b.length); index++) {
    const difference = (a[index] || 0) - (b[index] || 0);
    if (difference) return Math.sign(difference);
  }
  return 0;
}
