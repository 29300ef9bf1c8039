import { md5 } from '../../engine/index.ts';

export class Md5Utils {
  /** The form in which the backend checks signatures: 32 lowercase hexadecimal digits, over UTF-8. */
  static encode(text: string): string {
    return md5(text);
  }
}
