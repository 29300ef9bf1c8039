import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** Uses MD5, because the game signs its video reports with it. */
export const digest = (text: string) => bytesToHex(md5(utf8ToBytes(text)));
