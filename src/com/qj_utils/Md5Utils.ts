import { md5 } from '../../engine/index.ts';

export class Md5Utils {
  /** Returns the MD5 hash of the text as 32 lowercase hex digits. */
  static encode(text: string): string {
    return md5(text);
  }
}
