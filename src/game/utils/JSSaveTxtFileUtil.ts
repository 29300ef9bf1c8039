import { browser } from '../../engine/index.ts';

export class JSSaveTxtFileUtil {
  /** Offers the text as a download. */
  static saveFile(name: string, text: string): void {
    browser.offerFile(name, text);
  }
}
