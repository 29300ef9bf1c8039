export { toBase64 as base64encode } from '../../../../engine/index.ts';

/** Decodes UTF-8. Each character of `bytes` stands for one byte. Characters of four bytes, such as emojis, aren't supported. */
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

/**
 * Compares two version numbers such as "1.10.2". Returns -1 if the first is older, 1 if it is newer, and 0 if both are equal.
 */
export function compareVersion(first: string, second: string): number {
  const [a, b] = [first, second].map(version => version.split('.').map(part => Number.parseInt(part, 10)));
  for (let index = 0; index < Math.max(a.length, b.length); index++) {
    const difference = (a[index] || 0) - (b[index] || 0);
    if (difference) return Math.sign(difference);
  }
  return 0;
}
