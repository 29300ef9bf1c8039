import { createCanvas, GlobalFonts } from '@napi-rs/canvas';

const FULL_WIDTH = /[\u2e80-\u{10ffff}]/u;
const NARROW_SHARE = 0.55;

/**
 * Measures texts with the fonts that the test has loaded, or else estimates the width. Never uses the computer's own fonts,
 * because the results would differ between computers.
 */
export class TextMetrics {
  private readonly families = new Set<string>();
  private readonly pen = createCanvas(1, 1).getContext('2d');

  /** Returns false if the bytes are not a font. */
  addFont(family: string, bytes: Uint8Array): boolean {
    if (!GlobalFonts.has(family) && !GlobalFonts.register(Buffer.from(bytes), family)) return false;
    this.families.add(family);
    return true;
  }

  measure(text: string, font: string): number {
    if ([...this.families].some(family => font.includes(`"${family}"`))) {
      this.pen.font = font;
      return this.pen.measureText(text).width;
    }
    const size = Number(/([\d.]+)px/.exec(font)?.[1]);
    return [...text].reduce((sum, letter) => sum + (FULL_WIDTH.test(letter) ? 1 : NARROW_SHARE) * size, 0);
  }
}
