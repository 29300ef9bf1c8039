import { browser } from '../../engine/index.ts';

export class JSSaveTxtFileUtil {
  static saveFile(name: string, text: string): void {
    browser.offerFile(name, text);
  }
}
