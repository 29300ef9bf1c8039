import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** Returns the MD5 hash of the text, in hexadecimal digits. */
export const digest = (text: string) => bytesToHex(md5(utf8ToBytes(text)));
