import { browser } from '../../engine/index.ts';

export class JSSaveTxtFileUtil {
  /** Offers the text to the player as a file to download. */
  static saveFile(name: string, text: string): void {
    browser.offerFile(name, text);
  }
}
